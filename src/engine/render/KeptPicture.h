// The picture of all that stands still, kept from frame to frame. It is made of square pieces: when the view moves on, or
// something in a room changes, only the pieces that are new or touched are drawn.
#pragma once

#include "engine/render/Cast.h"
#include "engine/render/Light.h"
#include "engine/render/Pace.h"

class KeptPicture
{
public:
    Colour background; // where nothing stands

    // Makes everything in that part of the sheet ready. In a hurry many new pieces get rough edges first, and become smooth
    // later, a few in each call.
    void Update(const Sheet& newSheet, const Sheet::Part& seen, const Cast& cast, const Light& light, Effort effort);

    glm::ivec2 PlaceOf(glm::ivec2 pixel) const;        // of the sheet; what reaches beyond the end goes on at the beginning
    const Surface& Colours() const { return colours; } // the alpha says how much of the light comes from the sun
    const Surface& Depths() const { return isRough ? roughDepths : depths; }
    int DepthScale() const { return isRough ? 1 : 2; } // pixels of the depths for each of the colours
    void CopyDepths(const Sheet::Part& part, const Surface& to, int scale) const;

private:
    static constexpr int Side = 128; // pixels of a piece
    struct Piece
    {
        glm::ivec2 place{0}; // counted in pieces from the sheet's middle
        enum class State
        {
            Old,
            Rough,
            Smooth
        } state = State::Old;
    };
    Piece& At(glm::ivec2 place);
    void Forget(const Sheet::Part& part);
    bool DrawUpTo(Piece::State state, int sharpness, glm::ivec2 from, glm::ivec2 end, const Cast& cast, const Light& light);
    template <class Call> void ForEachStretch(const Sheet::Part& part, Call call) const;
    void Draw(glm::ivec2 first, glm::ivec2 count, const Cast& cast, Light light, int sharpness);

    Sheet sheet;
    glm::ivec2 count{0};
    std::vector<Piece> pieces;
    Surface colours{Surface::Kind::Colour}, depths{Surface::Kind::Depth}, roughDepths{Surface::Kind::Depth};
    bool isRough = false; // all of it, as while the player zooms: half the depths are enough
};
