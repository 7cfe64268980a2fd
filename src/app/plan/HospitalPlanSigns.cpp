// What is written over the entrances, and the pictures beside the doors.

#include "app/plan/HospitalPlanParts.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/Portraits.h"
#include "engine/render/ShapeSet.h"
#include "engine/render/View.h"
#include "engine/ui/SceneText.h"
#include "engine/ui/Sprites.h"

#include <algorithm>

namespace
{
constexpr float Lean = 40; // degrees: names and pictures look up to the player
constexpr float Frame = 0.08f, Thickness = 0.08f, PostWidth = 0.1f;
constexpr float PictureDepth = 0.03f; // of what it was: a picture, not a doll
constexpr float Overhang = 1.05f;     // parts that reach farther over the edge stay away
constexpr float Smallest = 0.03f;     // parts below this cannot be seen

ShapeInstance Board(const Mat4& lean, Vec2 size, float front, const Tint& colour, float radius = 0.1f)
{
    return {.place = glm::translate(lean, Vec3(0, 0, -front)),
        .size = {size / 2.f, Thickness / 2, radius},
        .colour = Vec4(Palette::Colour(colour), 1),
        .light = {0, 0, 0.5f, 0}};
}

// The picture pressed flat onto a board of this size.
void Print(const Renderer::Portrait& portrait, const Mat4& board, float side, std::vector<ShapeInstance>& into)
{
    const View view = View::From(portrait.toEye, Vec3(0), Vec2(1));
    const float scale = side / 2 / portrait.halfHeight;
    Mat4 flat = glm::translate(board, Vec3(0, 0, -Thickness));
    flat = glm::scale(flat, Vec3(scale, scale, scale * PictureDepth));
    flat = glm::translate(flat, Vec3(-portrait.middle, 0)) * Mat4(glm::transpose(glm::mat3(view.right, view.up, -view.toEye)));
    for (const auto& layer : {ShapeLayer::Solid, ShapeLayer::Toys})
        for (ShapeInstance shape : portrait.shapes.layers[size_t(layer)])
        {
            ShapeList alone;
            alone[layer] = {shape};
            const Rect extent = ExtentOf(alone, view.right, view.up);
            const Vec2 reach = glm::abs(extent.Middle() - portrait.middle) + extent.size / 2.f;
            if (std::max(reach.x, reach.y) > Overhang * portrait.halfHeight || extent.size.x * scale < Smallest)
                continue;
            shape.place = flat * shape.place;
            shape.light = {std::max(shape.light.x, 0.4f), 0, 0, 0};
            into.push_back(shape);
        }
}

// Keeps a name over an entrance in the language of the player.
class SignLocalization : public Component
{
public:
    std::string key;

    void OnCreate() override { EventBus::Register(GameEvent::SwitchLanguage, this, &SignLocalization::OnSwitchLanguage); }
    void OnEnable() override { Get<SceneText>()->SetText(LanguageMgr::GetInstance().GetLanguageText(key)); }

private:
    void OnSwitchLanguage(const Payload&) { OnEnable(); }
};
} // namespace

// The plan gives the middle of the board, and the room that the letters have on it.
void HospitalPlan::AddSign(const Json& sign, SceneObject& scene)
{
    constexpr Vec2 Margin(0.5f, 0.34f);
    const Vec3 size = ReadSize(sign["size"]);
    const Vec3 foot = Turn({Lean, 0, 0}) * Vec3(0, -0.52f * size.y, -Thickness);
    SceneObject& object = Place(sign["name"].AsText(), scene, ReadPlace(sign["at"]) + foot, 0, Lean);
    const Mat4 middle = glm::translate(Mat4(1), Vec3(0, 0.52f * size.y, Thickness));
    ShapeList board;
    board[ShapeLayer::Solid] = {Board(middle, Vec2(size) + Margin + 2 * Frame, 0, {"milk"}, 0.34f),
        Board(middle, Vec2(size) + Margin, Thickness / 4, {sign["colour"].AsText()}, 0.26f)};
    World::Create("board", &object).Add<ShapeSet>().Set(std::move(board));

    SceneText& letters = object.Add<SceneText>();
    letters.height = size.y;
    letters.widest = size.x;
    letters.colour = Palette::Colour({"milk"});
    object.SetActive(!object.Name().ends_with("_cn")); // until the scene's script knows the language
    if (sign.Has("text"))
        letters.SetText(sign["text"].AsText());
    else
        object.Add<SignLocalization>().key = sign["key"].AsText();
}

void HospitalPlan::AddDoorSign(const Json& sign, const std::string& name, SceneObject& parent, const std::string& accent)
{
    const Vec3 at = ReadPlace(sign["at"]);
    const float side = sign["size"].AsFloat();
    const Mat4 lean = PlaceMatrix(Vec3(0), Turn({Lean, 0, 0}), Vec3(1));
    ShapeList shapes;
    ShapeInstance post = Board(Mat4(1), Vec2(PostWidth), 0, {accent});
    post.place[3].y = -at.y / 2;
    post.size.y = at.y / 2;
    shapes[ShapeLayer::Solid] = {post, Board(lean, Vec2(side), 0, {ModelLibrary::DeepOf(accent)}, 0.16f),
        Board(lean, Vec2(side - 2 * Frame), Thickness / 4, {"milk", accent, sign["tint"].Or(0.4f)})};

    const std::string& icon = sign["icon"].AsText();
    const size_t slash = icon.find('/');
    if (const auto sprite = Sprites::Find(icon.substr(0, slash), icon.substr(slash + 1)))
        if (const auto portrait = Portraits::Make(*sprite->recipe))
            Print(*portrait, lean, side - 2 * Frame, shapes[ShapeLayer::Toys]);
    Place(name, parent, at).Add<ShapeSet>().Set(std::move(shapes));
}
