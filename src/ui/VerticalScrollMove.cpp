#include "ui/VerticalScrollMove.h"

#include "core/GameEvent.h"
#include "engine/objects/World.h"
#include "engine/time/Tween.h"

#include <algorithm>
#include <cmath>

static const NamedComponent<VerticalScrollMove> verticalScrollMove("VerticalScrollMove");

// ---- Cells ----------------------------------------------------------------------------------------------------------------

void ItemCell::Init(SceneObject& go)
{
    _go = go;
    _rect = go.Get<UiRect>();
    go.SetActive(true);
}

const SceneObject* ItemCell::Find(const std::string& path) const
{
    const SceneObject* found = _go ? _go->Find(path) : nullptr;
    if (_go && !found)
        Errors::Warn("no " + path + " in the list entry " + _go->Name());
    return found;
}

// ---- The list -------------------------------------------------------------------------------------------------------------

void VerticalScrollMove::Describe(Fields<VerticalScrollMove>& fields)
{
    fields("gridRect", &VerticalScrollMove::gridRect)("cellTemplate", &VerticalScrollMove::cellTemplate);
    fields("spacing", &VerticalScrollMove::spacing)("colCount", &VerticalScrollMove::colCount);
}

void VerticalScrollMove::OnCreate()
{
    EventBus::Register(GameEvent::SwitchLanguage, this, &VerticalScrollMove::OnSwitchLanguage);
}

// Keeps the place to which it was scrolled.
void VerticalScrollMove::Build(int itemCount)
{
    Clear();
    const Vec2 cell = cellTemplate->Size() + spacing, view = Get<UiRect>()->Size();
    MaxCount = itemCount;
    itemYCount = (itemCount + colCount - 1) / colCount;
    itemHeight = std::max(cell.y, 1.f);
    scrollRectWidth = view.x;
    scrollRectHeight = view.y;
    gridRect->SetSize({gridRect->Size().x, itemHeight * float(itemYCount)});
    cellTemplate->Object().SetActive(false);

    const int rowCount = std::min(int(std::ceil(scrollRectHeight / itemHeight)) + 1, itemYCount);
    upIndex = TopRow(rowCount);
    for (int row = 0; row < rowCount; ++row)
    {
        rows.emplace_back();
        for (int column = 0; column < colCount; ++column)
        {
            SceneObject& object = cellTemplate->Object().Clone(&gridRect->Object());
            rows.back().push_back(makeCell());
            rows.back().back()->Init(object);
        }
        Place(rows.back(), upIndex + row);
    }
    if (const ItemCell* first = GetFirstItem())
        setSelect(*first);
    Get<ScrollView>()->SetOnChange([this] { OnScroll(); });
}

// What asked for it may be a handler of one of the cells, which is still running.
void VerticalScrollMove::Clear()
{
    auto gone = std::make_shared<std::deque<Row>>(std::exchange(rows, {}));
    for (const Row& row : *gone)
        for (const auto& cell : row)
            cell->BeforeDestory();
    for (SceneObject* object : std::vector(gridRect->Object().Children())) // a copied list has the cells of its original
        object->Destroy();
    Timers::EndOfFrame(Owner::Process(), [gone] { gone->clear(); });
}

void VerticalScrollMove::RemoveAllItems()
{
    if (rows.empty())
        return;
    Clear();
    MaxCount = itemYCount = upIndex = 0;
    Get<ScrollView>()->SetPosition(0);
}

void VerticalScrollMove::UpdateAllShow()
{
    for (size_t i = 0; i < rows.size(); ++i)
        Place(rows[i], upIndex + int(i));
}

void VerticalScrollMove::UpdateMovePos(int index)
{
    if (colCount > 1)
        return;
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const int row = upIndex + int(i);
        Place(rows[i], row);
        UiRect* const rect = rows[i].front()->rectTransform();
        if (row < index)
            continue;
        rect->SetAnchoredPosition(PlaceOf(0, float(row + 1))); // at once: the tween may begin in the next frame
        Tweens::Value(Owner(rect->Object()), float(row + 1), float(row), 0.2f,
            [this, rect](float place) { rect->SetAnchoredPosition(PlaceOf(0, place)); });
    }
}

// ---- Rows -----------------------------------------------------------------------------------------------------------------

Vec2 VerticalScrollMove::PlaceOf(int column, float dataRow) const
{
    const float fromMiddle = float(column) - float(colCount - 1) / 2;
    return {fromMiddle * scrollRectWidth / float(colCount), -itemHeight * (dataRow + 0.5f)};
}

void VerticalScrollMove::Place(Row& row, int dataRow)
{
    for (int column = 0; column < colCount; ++column)
    {
        ItemCell& cell = *row[size_t(column)];
        const int index = dataRow * colCount + column;
        Tweens::Stop(*cell.gameObject());
        cell.gameObject()->SetActive(index < MaxCount);
        cell.rectTransform()->SetAnchoredPosition(PlaceOf(column, float(dataRow)));
        if (index < MaxCount)
            cell.updateItem(index);
    }
}

int VerticalScrollMove::TopRow(int rowCount) const
{
    return std::clamp(int(std::floor(Get<ScrollView>()->Offset() / itemHeight)), 0, itemYCount - rowCount);
}

void VerticalScrollMove::OnScroll()
{
    const int wanted = TopRow(GetCount());
    for (; upIndex < wanted; ++upIndex)
    {
        std::rotate(rows.begin(), rows.begin() + 1, rows.end());
        Place(rows.back(), upIndex + GetCount());
    }
    for (; upIndex > wanted; --upIndex)
    {
        std::rotate(rows.begin(), rows.end() - 1, rows.end());
        Place(rows.front(), upIndex - 1);
    }
}

// Another window, another number of rows.
void VerticalScrollMove::OnFrame()
{
    if (makeCell && MaxCount > 0 && Get<UiRect>()->Size() != Vec2(scrollRectWidth, scrollRectHeight))
        Build(MaxCount);
}

// ---- Cells that are asked for ---------------------------------------------------------------------------------------------

ItemCell* VerticalScrollMove::GetFirstItem() const
{
    return rows.empty() ? nullptr : rows.front().front().get();
}

ItemCell* VerticalScrollMove::GetItemByIndex(int index) const
{
    const int row = index / colCount - upIndex;
    return index >= 0 && index < MaxCount && row >= 0 && row < GetCount() ? rows[size_t(row)][size_t(index % colCount)].get()
                                                                          : nullptr;
}

void VerticalScrollMove::EnableScroll(bool enable)
{
    Get<ScrollView>()->SetEnabled(enable);
}

void VerticalScrollMove::setSelect(const ItemCell& chosen)
{
    for (const Row& row : rows)
        for (const auto& cell : row)
            cell->setSelect(cell.get() == &chosen);
}

void VerticalScrollMove::OnSwitchLanguage(const Payload&)
{
    for (const Row& row : rows)
        for (const auto& cell : row)
            cell->OnLocalize();
}
