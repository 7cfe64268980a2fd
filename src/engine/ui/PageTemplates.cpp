// Makes the pages as the page file describes them: "UIPage/UIMainMenu" and its like, and the root of the interface, "UIRoot".
//
// A component that a page names ("TweenSlider") is one of the game's classes, see NamedComponent. Where it has fields of these
// names, they are set: m_Localization (the text's key); colCount, spacing, gridRect, cellTemplate and isEditor (of lists).
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/FlatFigure.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Spinner.h"

#include <algorithm>

// Lets a page name the engine's Group as "CanvasGroup" among its components.
static const NamedComponent<Group> groupClass("CanvasGroup");

namespace
{
Vec2 PairOf(const Json& json, Vec2 otherwise = Vec2(0))
{
    return json.IsNull() ? otherwise : Vec2(json[0].AsFloat(), json[1].AsFloat());
}

// The separator is a comma with a space. "A, B" gives "A" from 0 to 1, goes on at 3, gives "B" up
// to the end at 4 and stops at 6. An empty list gives no names.
std::vector<std::string> SplitNames(const std::string& list)
{
    std::vector<std::string> names;
    for (size_t at = 0; at < list.size();)
    {
        const size_t end = std::min(list.find(", ", at), list.size());
        names.push_back(list.substr(at, end - at));
        at = end + 2;
    }
    return names;
}

// Only the anchor has no default: its four numbers are two corners, x before y. Without the others
// a node has its pivot in the middle, no size of its own and no offset.
void Place(const Json& node, SceneObject& object)
{
    UiRect& rect = object.Add<UiRect>();
    const Json& anchor = node["anchor"];
    rect.SetAnchors({anchor[0].AsFloat(), anchor[1].AsFloat()}, {anchor[2].AsFloat(), anchor[3].AsFloat()});
    rect.SetPivot(PairOf(node["pivot"], Vec2(0.5f)));
    rect.SetSizeDelta(PairOf(node["size"]));
    rect.SetAnchoredPosition(PairOf(node["pos"]));
    if (node.Has("rot"))
        object.SetLocalDegrees({0, 0, -node["rot"].AsFloat()}); // the file turns clockwise
    if (node.Has("scaleX"))
        object.SetLocalScale({node["scaleX"].AsFloat(), 1, 1});
}

void Write(const Json& node, Label& label)
{
    // The style goes first, since the node's own colour and outline are laid over it.
    label.SetStyle(node["text"].AsText());
    label.SetText(node["sample"].Or(""));
    if (node.Has("color"))
        label.colour = Styles::ColourOf(node["color"].AsText());
    // Only the outline's colour is replaced. Its width is read back from the label and set again.
    if (node.Has("outline"))
        label.SetOutline(Styles::ColourOf(node["outline"].AsText()), label.OutlineWidth());
    // Two letters, across and then down: "lt" is left and top. For the first, whatever is neither
    // l nor r is centred; for the second, only t counts.
    const std::string align = node["align"].Or("cm");
    label.align = align[0] == 'l' ? Label::Align::Left : align[0] == 'r' ? Label::Align::Right : Label::Align::Centre;
    label.top = align[1] == 't';
    label.room = node["pad"].Or(0.f);
    if (node["auto"].Or("") == "width")
        label.FollowText(true);
}

void Paint(const Json& node, Image& image)
{
    if (node.Has("style"))
        image.SetStyle(node["style"].AsText());
    if (node.Has("icon"))
    {
        // Split at the first slash: "Common/coin" is sprite "coin" of "Common", and further
        // slashes stay in the sprite's name. Without a slash the whole text serves as both.
        const std::string& icon = node["icon"].AsText();
        image.SetSprite(icon.substr(0, icon.find('/')), icon.substr(icon.find('/') + 1));
    }
    if (node.Has("tint"))
        image.colour = Styles::ColourOf(node["tint"].AsText());
    const std::string fill = node["fill"].Or("");
    // Only a ring takes its amount from the node here. The image of a bar is found by FilledImage
    // later and handed to the slider, which has the value.
    image.fill = fill == "value" ? Image::Fill::Bar : fill == "radial" ? Image::Fill::Ring : Image::Fill::None;
    if (image.fill == Image::Fill::Ring)
        image.fillAmount = node["value"].Or(1.f);
}

// What is seen of it. Nodes without looks get an image of nothing where they take touches.
void Dress(const Json& node, const std::string& kind, SceneObject& object)
{
    // Any "hit" makes a node take touches, and "block" makes it keep the events too. Buttons,
    // lists, pagers and dropdowns take touches without asking.
    const std::string hit = node["hit"].Or("");
    const bool takesHits = !hit.empty() || kind == "button" || kind == "list" || kind == "pager" || kind == "dropdown";
    Graphic* graphic = nullptr;
    if (kind == "text")
    {
        Label& label = object.Add<Label>();
        Write(node, label);
        graphic = &label;
    }
    else if (kind == "raw")
        graphic = &object.Add<RawImage>();
    else if (kind == "figure")
    {
        FlatFigure& figure = object.Add<FlatFigure>();
        figure.Show(node["figure"].AsText());
        figure.Play("idle", true);
        graphic = &figure;
    }
    else if (takesHits || kind == "image" || node.Has("style") || node.Has("icon"))
    {
        Image& image = object.Add<Image>();
        Paint(node, image);
        graphic = &image;
    }
    // A node that neither shows nor takes anything stays a bare rectangle that holds its children.
    if (!graphic)
        return;
    // Set for each kind of graphic, so that a text or picture without "hit" lets touches through
    // to what lies behind it.
    graphic->takesHits = takesHits;
    graphic->keepsEvents = hit == "block";
    if (node.Has("alpha"))
        graphic->SetAlpha(node["alpha"].AsFloat());
}

// Relies on Paint having set the fill of the images below, so the children must have been made
// before.
Image* FilledImage(const SceneObject& object)
{
    for (Image* image : object.AllBelow<Image>())
        if (image->fill != Image::Fill::None)
            return image;
    return nullptr;
}

// The part that the finger holds: the one node below that says so.
UiRect* HandleOf(const Json& node, const SceneObject& object)
{
    // Walks the file and the objects side by side: child i of the node is child i of the object,
    // because Make creates them in the file's order. Anything that put other children in between
    // would make this return the wrong part.
    for (size_t i = 0; i < node["children"].Count(); ++i)
    {
        const Json& child = node["children"][i];
        if (child["handle"].Or(false))
            return object.Child(i)->Get<UiRect>();
        if (UiRect* found = HandleOf(child, *object.Child(i)))
            return found;
    }
    return nullptr;
}

// Needs the children, as both the filled image and the handle are looked for among them.
void MakeSlider(const Json& node, SceneObject& object)
{
    Slider& slider = object.Add<Slider>();
    UiRect* handle = HandleOf(node, object);
    slider.SetParts(FilledImage(object), handle);
    const Vec2 range = PairOf(node["range"], {0, 1});
    slider.SetRange(range.x, range.y);
    // The file gives the value as a share of the range: 0.25 in a range from 10 to 20 is 12.5.
    slider.SetValue(glm::mix(range.x, range.y, node["value"].Or(0.f)));
    // Without a handle the slider only shows a value. With one, the slider's own image takes the
    // touches, so such a node needs a look of its own.
    slider.draggable = handle;
    if (handle)
        object.Get<Image>()->takesHits = true;
}

// The rows of a list without a class of its own are plain copies of its cell, placed as they come.
void MakeList(const Json& node, SceneObject& object, bool isPager)
{
    // Both names are fixed: the page file has to give each list and pager a "Viewport" with a
    // "Content" in it.
    const SceneObject* window = object.Find("Viewport");
    SceneObject* content = object.Find("Viewport/Content");
    object.Add<ScrollView>().SetParts(window->Get<UiRect>(), content->Get<UiRect>(), isPager);
    // Where a component is named, that class places the rows, and a grid here would move them
    // again.
    if (!isPager && !node.Has("component"))
        content->Add<StackLayout>().SetGrid(node["cols"].Or(1), PairOf(node["spacing"]), node["rowAlign"].Or("") == "center");
    if (isPager) // grows to the right
    {
        // With its pivot at the left edge, content that gets wider keeps its beginning in place.
        content->Get<UiRect>()->SetPivot({0, 0.5f});
        content->Get<UiRect>()->SetAnchoredPosition({0, 0});
    }
    // The layout is either the grid from above or one that the content's own node asked for when
    // it was made, before this list.
    if (StackLayout* stack = content->Get<StackLayout>())
        stack->FitChildren();
}

// What it does, once all below it is there.
void Enliven(const Json& node, const std::string& kind, SceneObject& object)
{
    // Kinds that are only looks, such as "image" and "text", match none of these and get at most a
    // layout.
    if (kind == "button")
        object.Add<Button>().SetInteractable(node["interactable"].Or(true));
    else if (kind == "slider")
        MakeSlider(node, object);
    else if (kind == "list" || kind == "pager")
        MakeList(node, object, kind == "pager");
    else if (kind == "mask")
        object.Add<Mask>();
    else if (kind == "animator")
        object.Add<Animator>();
    else if (kind == "dropdown")
    {
        std::vector<std::string> options;
        for (const Json& option : node["options"].Elements())
            options.push_back(option.AsText());
        object.Add<Dropdown>().SetOptions(std::move(options));
    }
    // Apart from the kinds, since any node may line up its children. Every direction but "v" runs
    // across.
    if (const Json& layout = node["layout"]; !layout.IsNull())
        object.Add<StackLayout>().Set(layout["dir"].AsText() == "v", layout["gap"].Or(0.f), layout["align"].Or("") == "c");
}

// A name without a class adds nothing, and the rest of the page is made all the same.
void AddNamed(const std::string& name, const Json& node, SceneObject& object)
{
    const ComponentClass* type = ComponentClass::Find(name);
    Component* component = type ? object.Add(*type) : nullptr; // whoever opens the page reports what is missing
    if (!component)
        return;
    // Fields on the left, values on the right. A null value or a field that the class lacks is
    // passed over, so one table serves all classes: "cols": 3 sets colCount where there is one.
    // The last three values are the same for every node and rest on the names that lists use in
    // the page file.
    const std::pair<const char*, Json> known[] = {{"m_Localization", node["key"]}, {"colCount", node["cols"]},
        {"spacing", node["spacing"]}, {"SmoothSpeed", node["snapSpeed"]}, {"gridRect", "Viewport/Content"},
        {"cellTemplate", "cell"}, {"isEditor", false}};
    for (const auto& [field, value] : known)
        if (const ComponentClass::Field* found = value.IsNull() ? nullptr : type->FindField(field))
            found->read(*component, value);
}

void Animate(const std::string& name, const Json& node, SceneObject& object)
{
    if (!name.starts_with("spin")) // "spin5s": a turn in five seconds
        return AddNamed(name, node, object);
    // A single digit is read, so a turn takes whole seconds, nine at most. Names without "spin" in
    // front are components like any other.
    object.Add<Spinner>().seconds = float(name[4] - '0');
}

// The order matters: the rectangle first, then the look, then all children, and only then the
// behaviour, which searches among them. The named components come after that and find the node
// complete.
SceneObject& Make(const Json& node, SceneObject* parent)
{
    static const Layer layer = Layers::Named("UI");
    SceneObject& object = World::Create(node["name"].AsText(), parent);
    object.SetLayer(layer);
    // A template is made like the rest but stays switched off, even if "active" is true.
    object.SetActive(node["active"].Or(true) && !node["template"].Or(false));
    const std::string& kind = node["kind"].AsText();
    Place(node, object);
    Dress(node, kind, object);
    for (const Json& child : node["children"].Elements())
        Make(child, &object);
    Enliven(node, kind, object);
    for (const std::string& name : SplitNames(node["component"].Or("")))
        AddNamed(name, node, object);
    if (node.Has("anim"))
        Animate(node["anim"].AsText(), node, object);
    return object;
}

// An empty result means that the path is not a page. "UIPage/UIMainMenu" is looked up as
// "UIMainMenu", the root under its full name.
Templates::Make FindPage(const std::string& path)
{
    constexpr std::string_view folder = "UIPage/";
    const bool isRoot = path == "UIRoot";
    if (!isRoot && !path.starts_with(folder))
        return {};
    const Json& page = Assets::Document("pages.json")["pages"][isRoot ? path : path.substr(folder.size())]["root"];
    if (page.IsNull())
        return {};
    // The maker keeps a reference into the document and not a copy, so pages.json has to stay
    // loaded for as long as makers are in use.
    return [&page, isRoot](SceneObject* parent) -> SceneObject&
    {
        SceneObject& root = Make(page, parent);
        if (isRoot)
            root.Add<RootCanvas>();
        else
            root.Add<Canvas>();
        return root;
    };
}

// Registers the source while the program starts. The value itself means nothing; the comma only
// gives the constant something to hold.
const bool isKnown = (Templates::AddSource(FindPage), true);
} // namespace
