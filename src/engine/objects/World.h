// The tree of all objects, the scene that runs, and the order in which a frame does its work.
#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>
#include <memory>
#include <string>

class World
{
public:
    // A new object belongs to the running scene unless it gets a parent.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    // All objects that the builder makes exist before the first of them wakes; then they wake in the order made.
    static void Build(const std::function<void()>& builder);

    static SceneObject* Find(std::string_view name); // the first active object of this name, at any depth
    template <class T> static T* FindComponent()     // the first one on an active object
    {
        for (SceneObject* root : Roots())
            if (T* found = root->GetBelow<T>(false))
                return found;
        return nullptr;
    }
    static const std::vector<SceneObject*>& Roots(); // the running scene's and the kept ones
    static void Keep(SceneObject& root);             // survives the change of scenes, with all below it
    static void ClearScene();                        // destroys every root that is not kept

    // One frame with all its phases. Drawing has its place among them; without a picture there is none.
    static void Frame(const std::function<void()>& draw = {});
    // Between frames, to every component that listens.
    static void TellFocus(bool focused);
    static void TellPause(bool paused);
    static void TellQuit();

private:
    friend class SceneObject;
    static std::vector<SceneObject*>& RootList();
    static void Wake(Component& component);
    static void Sleep(Component& component);
    static void RunFirstFrames();
    static void RunHook(Hook hook, void (Component::*call)());
    static void BuryDead();
};

// Scenes are built by the game; the engine knows them by name.
class Scenes
{
public:
    struct Recipe
    {
        std::function<void()> prepare; // heavy work on plain data, in the background
        std::function<void()> build;   // makes the objects, in the order in which they shall wake
    };
    static void Register(const std::string& name, Recipe recipe);

    struct Loading
    {
        std::string name;
        float progress = 0;
        bool isDone = false; // only after everything in the scene has woken
    };
    // Replaces the scene. None for an unknown name. One at a time: while a load runs another gives none.
    static std::shared_ptr<const Loading> Load(const std::string& name);
    static const std::string& ActiveName();
    static void Update(); // called by the frame alone
};
