#pragma once

#include "engine/ui/TextLayout.h"

// Whether all of the text is seen, without getting too small to read.
inline bool FitsItsPlace(const Label& label)
{
    const Rect room = label.Get<UiRect>()->LocalRect();
    const TextLayout layout = TextLayout::Of(label, room);
    const float leading = (label.Style().lineHeight - 1) * layout.size; // above the first line
    return layout.extent.size.x <= room.size.x + 1 && layout.extent.size.y - leading <= room.size.y + 1;
}
