// Letters that stand in the world: the name over an entrance, a word on a floor.
#pragma once

#include "engine/render/ShapeSet.h"

#include <string>

class SceneText : public ShapeSet
{
public:
    float height = 0.5f; // of a line, in units; the object stands at the middle of its foot and faces the player
    float widest = 0;    // longer texts get smaller letters; 0: they do not
    Vec3 colour{1};
    std::string font; // "SC", "TC", "JP", "KR"; empty: as the language in use writes

    void SetText(const std::string& newText);
    const std::string& Text() const { return text; }
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    std::string text;
};
