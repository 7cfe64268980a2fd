// What is written over the entrances and beside the doors.

#include "app/HospitalPlanParts.h"
#include "engine/ui/SceneText.h"

void HospitalPlan::AddSign(const Json& sign, SceneObject& scene)
{
    SceneObject& object = Place(sign, scene);
    SceneText& letters = object.Add<SceneText>();
    const Vec3 size = ReadSize(sign["size"]);
    letters.height = size.y;
    letters.widest = size.x;
    letters.colour = Palette::Colour({sign.Has("text") ? "teal" : "tomato"});
    object.SetActive(!object.Name().ends_with("_cn")); // until the scene's script knows the language
    if (sign.Has("text"))
        letters.SetText(sign["text"].AsText());
}
