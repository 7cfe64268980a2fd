// Where people and cars can go, and how they get there.
#pragma once

#include "engine/objects/SceneObject.h"

#include <memory>
#include <string>
#include <vector>

using AreaMask = uint32_t;

namespace Navigation
{
struct Area // painted in order, later ones win
{
    Vec2 min, max; // x and z
    std::string kind;
};
struct Obstacle // cut out, wider by the radius
{
    Vec3 at;
    Vec2 size;
    float yaw = 0;
};
struct Plan
{
    std::vector<Area> areas;
    std::vector<Obstacle> obstacles;
    std::vector<std::pair<std::string, float>> costs;           // kinds that people avoid
    std::vector<std::pair<std::string, std::string>> belongsTo; // a kind that is part of another in every mask
    float radius = 0.3f;
};
class Mesh;
std::shared_ptr<Mesh> Build(const Plan& plan); // plain data: may run in the background
void Use(std::shared_ptr<Mesh> mesh);          // none: nothing can walk

AreaMask MaskOf(std::initializer_list<std::string_view> kinds); // "Not Walkable" is a kind as well
constexpr AreaMask AllAreas = ~0u;

constexpr float Reach = 2; // places are moved to the nearest point of the mesh, if it is no farther than this

// The corners of the way, its start and end included. False when it does not lead all the way: then it ends as near as one gets.
bool FindWay(Vec3 from, Vec3 to, AreaMask mask, std::vector<Vec3>& corners);
bool HasCompletePath(Vec3 from, Vec3 to, AreaMask mask = AllAreas);
float PathLength(Vec3 from, Vec3 to, AreaMask mask = AllAreas); // endless when there is none
bool Nearest(Vec3 point, float reach, AreaMask mask, Vec3& found);

void UpdateAgents(); // called by the frame alone
} // namespace Navigation

// Walks its object along the mesh, alone and through everybody else. Whoever writes the object's place or turn wins.
class NavAgent : public Component
{
public:
    float speed = 3.5f, acceleration = 8, turningSpeed = 800; // degrees a second
    float radius = 0.02f, height = 0.13f;
    float above = 0; // keeps its object over the floor
    bool braking = true;
    AreaMask areaMask = Navigation::AllAreas;

    NavAgent();
    ~NavAgent() override;
    void SetEnabled(bool enabled); // switched on it starts from where its object stands
    bool IsEnabled() const { return enabled; }
    bool IsOnMesh() const;           // or within reach of it, as someone lying in bed is
    bool SetDestination(Vec3 point); // moved to the nearest point of the mesh within 2 units; false when there is none
    Vec3 Destination() const;        // as moved; its own place when it has none
    bool HasPath() const;
    void SetStopped(bool stopped); // keeps path and pose
    bool IsStopped() const;
    void ResetPath();
    void Warp(Vec3 point);
    Vec3 Velocity() const;
    float RemainingDistance() const;

    static void Describe(Fields<NavAgent>& fields);
    void OnDisable() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    friend void Navigation::UpdateAgents();
    struct Walk;
    bool CanWalk() const;
    void FindWay();
    void GoOn();
    bool Step(float seconds); // false: it stands, and need not be asked again
    void Turn(float seconds);
    std::unique_ptr<Walk> walk;
    bool enabled = true;
};
