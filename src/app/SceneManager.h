// Goes from one scene to the next, one request at a time.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Timers.h"

#include <functional>
#include <string>

enum class LoadSceneType : int
{
    Direct,
    LoadingScene, // through "Login"
    LoadingBar    // from the next frame on, shown on the page for it
};

class SceneManager : public Singleton<SceneManager>
{
public:
    using Loaded = std::function<void()>;
    using Progress = std::function<void(float)>;

    void Init() override { m_curSceneName = Scenes::ActiveName(); }

    // Ignored while a load runs and for the present scene.
    static void LoadScene(const std::string& name, Loaded onLoaded = {}, Progress onLoading = {});
    static void LoadScene(const std::string& name, LoadSceneType type, Loaded onLoaded = {}, Progress onLoading = {});
    static void LoadPreScene();
    const std::string& GetCurSceneName() const { return m_curSceneName; }
    const std::string& GetPreSceneName() const { return m_preSceneName; }
    void OnLoadingSceneLoaded() { StartLoad(m_nextSceneName); } // "Login" is up, the second leg begins

private:
    void Request(const std::string& name, LoadSceneType type, Loaded onLoaded, Progress onLoading);
    void StartLoad(const std::string& name);
    void Poll();
    void Finish(bool loaded);

    std::shared_ptr<const Scenes::Loading> m_async;
    Subscription m_disposable;
    LoadSceneType m_loadType = LoadSceneType::Direct;
    Loaded m_onSceneLoaded;
    Progress m_onSceneLoading;
    std::string m_nextSceneName, m_curSceneName, m_preSceneName;
    bool m_bLoading = false;
};
