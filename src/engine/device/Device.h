// The machine that the game runs on, and what it keeps for the player.
#pragma once

#include "engine/Math.h"

#include <functional>
#include <string>
#include <string_view>

namespace Device
{
Vec2 ScreenSize();                                   // pixels
void SetScreenSize(Vec2 size);                       // by the window; tells everybody who listens
void ListenToScreenSize(std::function<void()> call); // for the whole process
int SystemLanguage();  // 40 simplified, 41 traditional, 6 other Chinese; 10 English, 22 Japanese, 23 Korean; else an unsupported
                       // number
std::string Country(); // two letters, or empty
void SetLanguage(std::string code); // stands in for the system's ("ja", "zh_TW")
std::string Id();                   // made up at the first start and kept
void Vibrate(int milliseconds);
} // namespace Device

// Where everything lies that outlives the process.
namespace DataFolder
{
void Set(std::string folder); // else XDG_DATA_HOME
const std::string& Path();
std::string File(std::string_view name);
bool Claim(); // for the life of the process; false when another one has it
} // namespace DataFolder

// One text under a key, written so that the process may end at any moment: the file is always whole, and the one before is kept.
namespace SaveStore
{
bool Has(const std::string& key);
std::string Read(const std::string& key);                    // empty without one
bool Write(const std::string& key, const std::string& text); // false, and a report, when the disk refuses; the old one survives
// Offers the text to its reader, then the one before. What the reader refuses is put aside under another name; as long as that
// fails, nothing is written under the key.
void Load(const std::string& key, const std::function<bool(const std::string& text)>& accepts);
} // namespace SaveStore

// Small values beside the saved game.
namespace Preferences
{
std::string Text(const std::string& key, const std::string& otherwise = "");
int Number(const std::string& key, int otherwise = 0);
void Set(const std::string& key, const std::string& value);
void Set(const std::string& key, int value);
void Save();
} // namespace Preferences
