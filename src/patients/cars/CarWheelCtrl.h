// A car's model: its wheels turn while it drives, and it bounces and hoots when it is tapped.
#pragma once

#include "engine/time/Timers.h"

#include <array>

class Collider;

class CarWheelCtrl : public Component
{
public:
    void Run();
    void Stop();
    void Click();
    static void SetController(Collider& body); // gives it the shape of a car

    void OnCreate() override;
    void OnDisable() override { Stop(); }

private:
    void InitWheel();
    void Spin();

    std::array<Ref<SceneObject>, 4> wheels;
    Subscription spinning;
};
