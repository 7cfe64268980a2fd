// Saving without making a frame wait for the disk. One text is on its way at a time, and all else that the SaveStore is asked for
// waits for it: no older text ever replaces a newer one.
#pragma once

#include <functional>
#include <string>

namespace SaveBehind
{
using Written = std::function<void(bool worked)>;
void Write(const std::string& key, const std::string& text, Written written); // at once when nobody waits for frames
void Update(); // tells how it went, if it is over; called by the frame alone
void Finish(); // waits for that
} // namespace SaveBehind
