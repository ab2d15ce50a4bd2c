#pragma once

#include <string>
#include <string_view>

/// Small values that outlast the program, in one file of the data folder. Each change is written at once; where that
/// fails, it is logged and holds until the program ends. A number that is read as a text counts as missing, and so does
/// a text that is read as a number.
namespace engine::Preferences {

bool Has(const std::string& key);
std::string GetText(const std::string& key, std::string_view fallback = "");
int GetInt(const std::string& key, int fallback = 0);

void SetText(const std::string& key, std::string_view text);
void SetInt(const std::string& key, int number);
void Remove(const std::string& key);
void RemoveAll();

}  // namespace engine::Preferences
