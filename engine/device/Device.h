#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/core/Event.h"

/// The machine that the program runs on. All of it works without a window, and then reaches nothing on the desktop.
namespace engine::Device {

/// Where programs keep a user's data, "$XDG_DATA_HOME/<product>" or "~/.local/share/<product>".
std::filesystem::path UserDataFolder(std::string_view product);
/// Where programs keep what they can make again, "$XDG_CACHE_HOME/<product>" or "~/.cache/<product>"; empty where there
/// is no such place.
std::filesystem::path UserCacheFolder(std::string_view product);
/// Chooses the folder for saves and preferences. Until then there is none, so no test can touch a player's.
void SetDataFolder(std::filesystem::path folder);
/// The chosen folder for saves and preferences, which is made when it is missing. Throws where none was chosen.
const std::filesystem::path& DataFolder();

/// Whether this is an http or https address, and nothing else besides.
bool IsWebAddress(std::string_view address);
/// Shows a web address in the player's browser; logs and refuses everything else.
bool TryOpenLink(std::string_view address);
/// Raised with each link that was opened: without a window nothing else happens.
Event<std::string>& OnLinkOpened();

/// Shows a message in a box of the system's own, for what a program cannot show by itself. Waits until the user has
/// closed it.
void ShowMessage(const std::string& title, const std::string& text);

/// Holds the screen saver off, or leaves it to the system again.
void KeepScreenAwake(bool isKeptAwake);

std::string Clipboard();
void SetClipboard(std::string_view text);

/// The user's language as a lower-case code like "de"; empty where the system names none.
std::string SystemLanguage();
/// "Linux", "Android", "iOS" and so on.
std::string_view Platform();
/// How many pixels the screen has to the inch; 0 where that is unknown.
float Dpi();
int MemoryMegabytes();
int ProcessorCount();

}  // namespace engine::Device
