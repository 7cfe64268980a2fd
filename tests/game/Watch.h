// Looks at the running hospital every few seconds, as an attentive player would, and fails the test when something is stuck,
// lost or piling up.
#pragma once

#include "engine/Math.h"

#include <map>
#include <set>
#include <string>
#include <vector>

class EventWaitCtrl;
class RoleBase;
class RoleEventBehaviour;
struct Holding;

class Watch
{
public:
    void Frame(); // after each frame

    static std::string Describe(const RoleBase& role); // kind, id, state and place
    static bool IsExplained(const Holding& held);      // somebody uses what is taken, or trash lies there

private:
    struct Seen
    {
        std::string state;
        Vec3 place{0};
        double first = 0, inState = 0, atPlace = 0, onItsWay = 0; // since when
    };
    struct Counts
    {
        int roles = 0, objects = 0, timers = 0, handlers = 0;
    };
    void LookAtUnaskedPages();
    void LookAtEverybody();
    void LookAt(const RoleBase& role, Seen& seen);
    void LookAtQueues();
    void LookAtWhatIsTaken();
    void LookForGrowth();
    void LookAtOrders();
    void LookAtTheLounge();
    void Fail(const std::string& subject, const std::string& complaint); // once for each subject

    double now = 0; // seconds of play outside lessons, in which everybody may wait for the player
    double lastLook = 0, lastCount = 0;
    std::map<int, Seen> everybody;
    std::map<const EventWaitCtrl*, std::pair<int, double>> fronts; // who is first, since when
    std::set<const RoleEventBehaviour*> unexplained;               // taken at the last look, and nobody seemed to have it
    std::vector<Counts> counts;                                    // one a minute
    std::map<int, double> hungrySince;                             // by the number of the order: one may eat twice in a row
    int mostRoomsAndPages = 0, framesOutOfReach = 0;
    std::set<std::string> failed;
};
