#include "engine/device/Device.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include <SDL.h>
#include <spdlog/spdlog.h>

#include "engine/core/Strings.h"

namespace engine::Device {
namespace {

std::filesystem::path dataFolder;
std::string clipboardWithoutWindow;

bool HasDesktop() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

std::string_view Variable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}  // namespace

std::filesystem::path UserDataFolder(std::string_view product) {
    if (const std::filesystem::path data = Variable("XDG_DATA_HOME"); data.is_absolute())
        return data / product;
    if (const std::filesystem::path home = Variable("HOME"); home.is_absolute())
        return home / ".local/share" / product;
    throw std::runtime_error("Neither XDG_DATA_HOME nor HOME names a folder to save in");
}

std::filesystem::path UserCacheFolder(std::string_view product) {
    if (const std::filesystem::path cache = Variable("XDG_CACHE_HOME"); cache.is_absolute())
        return cache / product;
    if (const std::filesystem::path home = Variable("HOME"); home.is_absolute())
        return home / ".cache" / product;
    return {};
}

void SetDataFolder(std::filesystem::path folder) {
    dataFolder = std::move(folder);
}

const std::filesystem::path& DataFolder() {
    if (dataFolder.empty())
        throw std::logic_error("No data folder was chosen");
    std::error_code error;
    if (std::filesystem::create_directories(dataFolder, error); error)
        spdlog::warn("Cannot make the data folder {}: {}", dataFolder.string(), error.message());
    return dataFolder;
}

bool IsWebAddress(std::string_view address) {
    const size_t schemeEnd = address.find("://");
    const std::string scheme = ToLower(address.substr(0, schemeEnd));
    if (schemeEnd == address.npos || (scheme != "http" && scheme != "https"))
        return false;
    const std::string_view rest = address.substr(schemeEnd + 3);
    return !rest.empty() && !rest.starts_with('/') &&
           std::ranges::none_of(rest, [](unsigned char byte) { return byte <= ' ' || byte == 0x7F; });
}

bool TryOpenLink(std::string_view address) {
    const std::string link(address);
    if (!IsWebAddress(link)) {
        spdlog::warn("The link {:?} is not opened: it is no web address", link);
        return false;
    }
    // SDL hands the link to the desktop's opener as one argument; no shell reads it.
    if (HasDesktop() && SDL_OpenURL(link.c_str()) != 0) {
        spdlog::warn("Cannot open {}: {}", link, SDL_GetError());
        return false;
    }
    OnLinkOpened().Raise(link);
    return true;
}

Event<std::string>& OnLinkOpened() {
    static Event<std::string> event;
    return event;
}

void ShowMessage(const std::string& title, const std::string& text) {
    if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr) != 0)
        spdlog::info("Nobody sees the message '{}': {}", text, SDL_GetError());
}

void KeepScreenAwake(bool isKeptAwake) {
    if (HasDesktop())
        isKeptAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

std::string Clipboard() {
    if (!HasDesktop())
        return clipboardWithoutWindow;
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void SetClipboard(std::string_view text) {
    if (!HasDesktop())
        clipboardWithoutWindow = text;
    else if (SDL_SetClipboardText(std::string(text).c_str()) != 0)
        spdlog::warn("Cannot copy to the clipboard: {}", SDL_GetError());
}

std::string SystemLanguage() {
    for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        if (const std::string_view locale = Variable(name); !locale.empty()) {
            const std::string language = ToLower(locale.substr(0, locale.find_first_of("_.@:")));
            return language == "c" || language == "posix" ? "" : language;
        }
    }
    return "";
}

std::string_view Platform() {
    return SDL_GetPlatform();
}

float Dpi() {
    float dpi = 0;
    return HasDesktop() && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

int MemoryMegabytes() {
    return SDL_GetSystemRAM();
}

int ProcessorCount() {
    return SDL_GetCPUCount();
}

}  // namespace engine::Device
