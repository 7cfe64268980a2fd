// Red dots on buttons: something waits there. A dot is worked out when somebody asks for it, and keeps nothing.
#pragma once

#include "core/Singleton.h"

#include <memory>
#include <vector>

class Payload;

enum class RedDotType : int
{
    Unkonwn,
    SidePanel,
    SignIn,
    Slot,
    Setting,
    Help,
    Event,
    Map,
    Promotion,
    Surgery,
    Illustrate,
    Trophy,
    Mission,
    Project,
    SpeedUp
};

// When the dots of one kind are lit.
class RedDotHandler
{
public:
    using Dots = std::vector<Ref<SceneObject>>;
    virtual ~RedDotHandler() = default;
    virtual void UpdateRedDot(const Dots& dots) = 0;
    virtual bool GetResult() const { return false; } // only of the kinds that hints and the loudspeaker may speak of
};

struct RedDotHandlerFactory
{
    static std::unique_ptr<RedDotHandler> CreateHandler(RedDotType type); // none for what is no kind
};

class RedDotMgr : public Singleton<RedDotMgr>
{
public:
    void Init() override {}
    void RegisterSystemEvent();
    bool RegisterRedDot(RedDotType type, SceneObject* dot); // any number for Event; of every other kind the first one stays
    bool RegisterRedDot(RedDotType type, const std::vector<SceneObject*>& dots); // up to the first that is refused
    void UpdateRedDot(RedDotType type);
    void UpdateAllRedDots();
    bool GetRedDotResult(RedDotType type) const;

private:
    void OnRedDotStateChanged(const Payload& payload);

    RedDotHandler::Dots m_eventDots;
    OrderedMap<RedDotType, Ref<SceneObject>> m_dotTypeDict;
    OrderedMap<RedDotType, std::unique_ptr<RedDotHandler>> m_dotHandlerDict;
};
