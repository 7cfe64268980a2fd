// Managers exist once: made when somebody first asks, alive until the process ends.
#pragma once

#include "base/OrderedMap.h"
#include "engine/objects/World.h"

#include <mutex>
#include <stdexcept>

struct ISingleton
{
    virtual ~ISingleton() = default;
    virtual void Init() = 0;
};

// Stored before Init runs, so that managers may ask for each other while they start. Never freed: handlers on the event bus and
// callbacks under way may still need it while the process ends.
template <class T> class Singleton : public ISingleton
{
public:
    static T& GetInstance()
    {
        if (!s_Instance)
        {
            s_Instance = new T;
            s_Instance->Init();
        }
        return *s_Instance;
    }
    static void DestroyInstance() { s_Instance = nullptr; } // the next request makes a new one

private:
    inline static T* s_Instance = nullptr;
};

// A component that registers itself when it is created. Never makes one.
template <class T> class SingletonMono : public Component
{
public:
    static T* GetInstance() { return s_Instance.Get(); }
    static void DestroyInstance() { s_Instance = nullptr; }
    void OnCreate() override { s_Instance = dynamic_cast<T*>(this); }
    void OnDestroy() override { DestroyInstance(); }

private:
    inline static Ref<T> s_Instance;
};

// A component that makes an object of its own, which stays when scenes change.
template <class T> class SingletonMonoSelfAdd : public Component
{
public:
    static T& GetInstance(const std::string& objName)
    {
        if (T* made = s_Instance.Get())
            return *made;
        if (s_Objs.Contains(objName))
            throw std::runtime_error("用做单件组件的场景节点重名，请换一个节点名称");
        SceneObject& object = World::Create(objName);
        World::Keep(object);
        s_Objs.Set(objName, object);
        T& made = object.GetOrAdd<T>();
        s_Instance = made;
        return made;
    }
    static void DestroyInstance() { s_Instance = nullptr; } // the object and its name stay taken
    void OnDestroy() override
    {
        const std::string name = Object().Name();
        if (const Ref<SceneObject>* object = s_Objs.Find(name))
        {
            const Ref<SceneObject> left = *object;
            s_Objs.Remove(name);
            if (left)
                left->Destroy();
        }
        s_Instance = nullptr;
    }

private:
    inline static Ref<T> s_Instance;
    inline static OrderedMap<std::string, Ref<SceneObject>> s_Objs;
};

namespace Utils
{
// The only one that may be asked for by several threads at once.
template <class T> class Singleton
{
public:
    static T& Instance()
    {
        const std::lock_guard lock(s_synclock);
        if (!s_instance)
            s_instance = new T;
        return *s_instance;
    }
    static void SetInstance(T* instance) { s_instance = instance; }

private:
    inline static T* s_instance = nullptr;
    inline static std::mutex s_synclock;
};
} // namespace Utils
