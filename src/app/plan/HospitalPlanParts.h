// The steps in which the loader builds the hospital's scene. Nobody else needs them.
#pragma once

#include "engine/animation/Palette.h"
#include "engine/objects/World.h"
#include "engine/render/Shapes.h"

#include <string>

namespace HospitalPlan
{
// ---- The plan's ways of writing: places are those of the world, sizes are width, depth, height -----------------------------
Vec3 ReadPlace(const Json& at);
Vec3 ReadSize(const Json& size);  // as width, height, depth
Vec4 ReadRect(const Json& thing); // x1, z1, x2, z2

// An object of the plan by its "name", "at", "yaw" and "layer".
SceneObject& Place(const Json& thing, SceneObject& parent);
SceneObject& Place(const std::string& name, SceneObject& parent, Vec3 at, float yaw = 0, float tilt = 0);
// Nothing happens when no class has such a name; see the table in HospitalPlan.h.
void AddComponent(SceneObject& object, std::string_view name, const Json& fields = {});
Json FieldsOf(std::initializer_list<Json::Member> fields);

// ---- What the scene consists of --------------------------------------------------------------------------------------------
void AddPoint(const Json& point, SceneObject& points);
void AddTap(const Json& department, SceneObject& taps);
void AddMask(const Json& department, SceneObject& masks);
void AddDoor(const Json& door, SceneObject& doors, const std::string& department = {});
void AddGate(const Json& gate, SceneObject& doors);
SceneObject& AddBarrier(const Json& pole, SceneObject& parent, float yaw); // the arm, which stands beside its post
void AddSign(const Json& sign, SceneObject& scene);                        // over an entrance
void AddDoorSign(const Json& sign, const std::string& name, SceneObject& parent, const std::string& accent);
void AddCamera(const Json& plan, SceneObject& scene);

void AddGround(const Json& building, SceneObject& parent);
void AddScenery(const Json& row, SceneObject& parent); // trees and the like in a row, where nobody walks
void AddWalls(const Json& walls, const std::string& name, SceneObject& parent, const std::string& accent);
void AddDecoration(const Json& piece, SceneObject& parent, const std::string& accent);
void AddDepartment(const Json& department, SceneObject& scene, SceneObject& building);

// Of one of the plan's "surfaces": two tones and their pattern, or one tone.
ShapeInstance Floor(Vec4 rect, float height, const std::string& surface, const std::string& accent = "teal");
} // namespace HospitalPlan
