/*
 * Supplies an empty span, so InitData adds nothing for this group.
 */
#include "data/text/Texts.h"

std::span<const Text> NoticeTexts()
{
    return {};
}
