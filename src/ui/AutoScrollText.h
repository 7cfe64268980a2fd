// A text too long for its frame moves up by itself, round and round, or by a finger. No page of the game has one. For page
// files: on an object whose first child is the frame, with two copies of the text in it.
#pragma once

#include "engine/ui/Widgets.h"

class AutoScrollText : public Component
{
public:
    void SetText(const std::string& key);

    void OnCreate() override;
    void OnFirstFrame() override { Measure(); }
    void OnFrame() override;

private:
    void Measure();
    void Scroll(float way);
    void Release();
    void PlaceBelow(int text, int other);
    float Y(int text) const { return _texts[text]->Object().LocalPosition().y; }
    void SetY(int text, float y) { _texts[text]->Object().SetLocalPosition({0, y, 0}); }

    static constexpr float _speed = 2, _interSection = 40; // units a frame; units between the copies
    Ref<UiRect> _container;
    Ref<Label> _texts[2];
    int _curFirstTextIndex = 0;
    float _topBound = 0, _bottomBound = 0, _distance = 0, _basePosY0 = 0;
    float _offsetLen = 0; // since the last pause
    float _lastOffset = 0;
    double _startTime = 0; // of play; it rests until then
    bool _needScroll = false, _isTouchDown = false, _isLongTouch = false;
};
