// What the player has just been given springs up and flies to where the top bar counts it. For the eye alone: it pays nothing.
#pragma once

class SceneObject;

struct RewardFlight
{
    static void Gold(const SceneObject& from);
    static void Diamonds(const SceneObject& from);
    static void Patients(const SceneObject& from);
    static void Item(int itemId, const SceneObject& from); // whichever of these it is, else nothing
};
