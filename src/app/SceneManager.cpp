/*
 * Carries out one scene change at a time. Request records what is wanted, StartLoad begins the
 * load, Poll looks at it every frame, and Finish resets the state and calls back. A load of type
 * LoadingScene has two legs, "Login" and then the target, which Poll tells apart by the active
 * scene's name.
 */
#include "app/SceneManager.h"

#include "hud/UILoading.h"
#include "ui/UIManager.h"

namespace
{
const std::string LoginScene = "Login";

void ShowProgress(float progress)
{
    if (auto* page = UIManager::GetInstance().GetPage<UILoadingProgress>())
        page->SetValue(progress);
}
} // namespace

void SceneManager::LoadScene(const std::string& name, Loaded onLoaded, Progress onLoading)
{
    LoadScene(name, LoadSceneType::Direct, std::move(onLoaded), std::move(onLoading));
}

void SceneManager::LoadScene(const std::string& name, LoadSceneType type, Loaded onLoaded, Progress onLoading)
{
    GetInstance().Request(name, type, std::move(onLoaded), std::move(onLoading));
}

void SceneManager::LoadPreScene()
{
    // The name must be a copy. Request overwrites m_preSceneName before it reads its argument
    // again, so a reference to the member would by then name the present scene.
    if (const std::string name = GetInstance().m_preSceneName; !name.empty())
        LoadScene(name);
}

void SceneManager::Request(const std::string& name, LoadSceneType type, Loaded onLoaded, Progress onLoading)
{
    if (m_bLoading || name == m_curSceneName)
        return;
    m_loadType = type;
    m_onSceneLoaded = std::move(onLoaded);
    m_onSceneLoading = std::move(onLoading);
    m_bLoading = true;
    m_preSceneName = m_curSceneName;
    m_nextSceneName = name;
    switch (type)
    {
    case LoadSceneType::Direct:
        return StartLoad(name);
    case LoadSceneType::LoadingScene:
        if (m_curSceneName == LoginScene)
            return StartLoad(name);
        // m_preSceneName was taken earlier, so it keeps the scene being left and not "Login".
        m_curSceneName = LoginScene;
        return StartLoad(LoginScene);
    case LoadSceneType::LoadingBar:
        // The name is captured by value, because the caller's string may be gone by the next
        // frame.
        Timers::NextFrame(Owner(UIManager::GetInstance().GetUiRoot()), [this, name] { StartLoad(name); });
    }
}

void SceneManager::StartLoad(const std::string& name)
{
    m_async = Scenes::Load(name);
    if (!m_async)
        return Finish(false); // one bad name must not block every later load
    m_disposable = Timers::EveryFrame(Owner::Process(), [this] { Poll(); });
}

void SceneManager::Poll()
{
    if (!m_async->isDone)
    {
        if (m_onSceneLoading)
            m_onSceneLoading(m_async->progress);
        if (m_loadType == LoadSceneType::LoadingBar)
            ShowProgress(m_async->progress);
        return;
    }
    // Must come before the second leg starts, as StartLoad stores its own load and timer in these
    // same two members.
    m_disposable.Cancel();
    m_async = nullptr;
    if (Scenes::ActiveName() == LoginScene && m_nextSceneName != LoginScene)
        return OnLoadingSceneLoaded();
    ShowProgress(1);
    m_curSceneName = m_nextSceneName;
    Finish(true);
}

void SceneManager::Finish(bool loaded)
{
    const Loaded callback = std::exchange(m_onSceneLoaded, nullptr); // it may ask for the next scene
    m_bLoading = false;
    m_loadType = LoadSceneType::Direct;
    m_onSceneLoading = nullptr;
    m_nextSceneName.clear();
    // Called after the reset, since Request turns everything away while m_bLoading is set. A
    // failed load gets no callback.
    if (loaded && callback)
        callback();
}
