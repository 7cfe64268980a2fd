/*
 * Shows a long list through a few recycled rows. Build measures the view, sizes the grid for all
 * the data and clones just enough rows. OnScroll compares the top row that the offset asks for
 * with upIndex, rotates the deque and gives the moved rows to Place, which positions and fills
 * them. The deque and upIndex have to change together, since row n of the deque shows data row
 * upIndex + n.
 */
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
    // Null comes back for an unbound cell and for a missing child, but only the missing child is
    // warned about.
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
    // Has to come before the cloning, because it destroys the children of the grid.
    Clear();
    const Vec2 cell = cellTemplate->Size() + spacing, view = Get<UiRect>()->Size();
    MaxCount = itemCount;
    // Rounds up: 7 items in 3 columns give (7 + 2) / 3 = 3 rows, the last with a single item.
    itemYCount = (itemCount + colCount - 1) / colCount;
    // At least 1, because heights and offsets are divided by it.
    itemHeight = std::max(cell.y, 1.f);
    scrollRectWidth = view.x;
    scrollRectHeight = view.y;
    gridRect->SetSize({gridRect->Size().x, itemHeight * float(itemYCount)});
    cellTemplate->Object().SetActive(false);

    std::deque<Row>& rows = loopPrefabList.allItemList;
    // The extra row covers the moment when the first and the last are both cut off. A view of 500
    // with rows of 120 needs 5 + 1 = 6, but with 4 rows of data only 4 are made.
    const int rowCount = std::min(int(std::ceil(scrollRectHeight / itemHeight)) + 1, itemYCount);
    // The count is passed in because the deque is still empty here and GetCount would say 0.
    upIndex = TopRow(rowCount);
    for (int row = 0; row < rowCount; ++row)
    {
        Row& cells = rows.emplace_back();
        for (int column = 0; column < colCount; ++column)
        {
            SceneObject& object = cellTemplate->Object().Clone(&gridRect->Object());
            cells.push_back(makeCell());
            cells.back()->Init(object);
        }
        Place(cells, upIndex + row);
    }
    if (const ItemCell* first = GetFirstItem())
        setSelect(*first);
    Get<ScrollView>()->SetOnChange([this] { OnScroll(); });
}

// What asked for it may be a handler of one of the cells, which is still running.
void VerticalScrollMove::Clear()
{
    // The list is empty at once, so Build can fill it again, while the old cells live on in this
    // holder until the end of the frame.
    auto gone = std::make_shared<std::deque<Row>>(std::exchange(loopPrefabList.allItemList, {}));
    for (const Row& row : *gone)
        for (const auto& cell : row)
            cell->BeforeDestory();
    for (SceneObject* object : std::vector(gridRect->Object().Children())) // a copied list has the cells of its original
        object->Destroy();
    Timers::EndOfFrame(Owner::Process(), [gone] { gone->clear(); });
}

void VerticalScrollMove::RemoveAllItems()
{
    if (GetCount() == 0)
        return;
    Clear();
    // Zeroed before the scroll: should that call OnScroll, TopRow gives 0, which equals upIndex,
    // and nothing touches the empty deque. A MaxCount of 0 also keeps OnFrame from building.
    MaxCount = itemYCount = upIndex = 0;
    ScrollToTop();
}

void VerticalScrollMove::UpdateAllShow()
{
    for (int dataRow = upIndex; Row & row : loopPrefabList.allItemList)
        Place(row, dataRow++);
}

void VerticalScrollMove::UpdateMovePos(int index)
{
    if (colCount > 1)
        return;
    // Puts each row in its final place with its new data; the loop then moves those from index on
    // one row down and lets them slide back. With index 3 the row for item 3 starts at place 4 and
    // reaches 3 after 0.2 seconds.
    UpdateAllShow();
    for (int dataRow = upIndex; const Row& row : loopPrefabList.allItemList)
    {
        const int to = dataRow++;
        if (to < index)
            continue;
        UiRect* const rect = row.front()->rectTransform();
        rect->SetAnchoredPosition(PlaceOf(0, float(to + 1))); // at once: the tween may begin in the next frame
        Tweens::Value(Owner(rect->Object()), float(to + 1), float(to), 0.2f,
            [this, rect](float place) { rect->SetAnchoredPosition(PlaceOf(0, place)); });
    }
}

// ---- Rows -----------------------------------------------------------------------------------------------------------------

Vec2 VerticalScrollMove::PlaceOf(int column, float dataRow) const
{
    // Columns lie evenly round the middle and rows go down from the top. In a view 300 wide with 3
    // columns x is -100, 0 or 100, and data row 2 at a height of 50 has its middle at -125.
    // Fractions of a row are for the slide in UpdateMovePos.
    const float fromMiddle = float(column) - float(colCount - 1) / 2;
    return {fromMiddle * scrollRectWidth / float(colCount), -itemHeight * (dataRow + 0.5f)};
}

void VerticalScrollMove::Place(Row& row, int dataRow)
{
    for (int column = 0; column < colCount; ++column)
    {
        ItemCell& cell = *row[size_t(column)];
        const int index = dataRow * colCount + column;
        // A slide still running from UpdateMovePos would pull the reused cell back to its old row.
        Tweens::Stop(*cell.gameObject());
        // The last row may have more cells than data. Those are switched off and get no update.
        cell.gameObject()->SetActive(index < MaxCount);
        cell.rectTransform()->SetAnchoredPosition(PlaceOf(column, float(dataRow)));
        if (index < MaxCount)
            cell.updateItem(index);
    }
}

void VerticalScrollMove::LoopList::UpMove()
{
    // The cells keep their scene objects and only change their order, so the caller has to place
    // the moved row anew. There must be at least one row.
    std::rotate(allItemList.begin(), allItemList.begin() + 1, allItemList.end());
}

void VerticalScrollMove::LoopList::DownMove()
{
    std::rotate(allItemList.begin(), allItemList.end() - 1, allItemList.end());
}

int VerticalScrollMove::TopRow(int rowCount) const
{
    // Offset 250 with rows of 100 gives row 2. With 20 data rows and 6 built it stops at 14, so
    // the last one built still has data. A rowCount above itemYCount would cross the bounds; Build
    // rules that out.
    return std::clamp(int(std::floor(Get<ScrollView>()->Offset() / itemHeight)), 0, itemYCount - rowCount);
}

void VerticalScrollMove::OnScroll()
{
    const int wanted = TopRow(GetCount());
    // One step for each row passed. With upIndex 4 and 6 rows, data rows 4 to 9 are there, and the
    // one taken from the top becomes 4 + 6 = 10.
    for (; upIndex < wanted; ++upIndex)
    {
        loopPrefabList.UpMove();
        Place(loopPrefabList.getLast(), upIndex + GetCount());
    }
    for (; upIndex > wanted; --upIndex)
    {
        loopPrefabList.DownMove();
        Place(loopPrefabList.getFirst(), upIndex - 1);
    }
}

// Another window, another number of rows.
void VerticalScrollMove::OnFrame()
{
    // Build stores the new size, so this runs once for each change. Until InitListData has been
    // called there is no makeCell to build with.
    if (makeCell && MaxCount > 0 && Get<UiRect>()->Size() != Vec2(scrollRectWidth, scrollRectHeight))
        Build(MaxCount);
}

// ---- Going to a place --------------------------------------------------------------------------------------------------------

void VerticalScrollMove::ScrollToTop()
{
    Get<ScrollView>()->SetPosition(0);
}

void VerticalScrollMove::ScrollToBottom()
{
    Get<ScrollView>()->SetPosition(1);
}

void VerticalScrollMove::ScrollTo(float offset)
{
    // The way is what the grid is taller than the view: 1000 in a view of 400 leaves 600, and
    // offset 300 becomes 0.5. The minimum of 1 avoids a division by zero when everything fits.
    const float way = std::max(GetGridHeight() - scrollRectHeight, 1.f);
    Get<ScrollView>()->SetPosition(std::clamp(offset / way, 0.f, 1.f));
}

void VerticalScrollMove::MakeItemScrollToCenter(int index)
{
    // In one column the row before the item comes to the top, so item 5 stands second. Item 0
    // gives -1, which ScrollTo clamps to the top.
    const int rowsAbove = colCount > 1 ? index / colCount : index - 1;
    ScrollTo(itemHeight * float(rowsAbove));
}

void VerticalScrollMove::MakeItemScrollToCenter(const ItemCell& cell)
{
    // Positions count downwards as negative numbers. A cell with its middle at -650 in a view of
    // 400 needs offset 650 - 200 = 450.
    ScrollTo(-cell.rectTransform()->AnchoredPosition().y - scrollRectHeight / 2);
}

// ---- Cells that are asked for ---------------------------------------------------------------------------------------------

ItemCell* VerticalScrollMove::GetFirstItem() const
{
    return GetCount() ? loopPrefabList.allItemList.front().front().get() : nullptr;
}

ItemCell* VerticalScrollMove::GetItemByIndex(int index) const
{
    return loopPrefabList.GetItemWithIndex(index);
}

// Past the end of the data a cell still has the row that it showed before.
ItemCell* VerticalScrollMove::LoopList::GetItemWithIndex(int index) const
{
    for (const Row& row : allItemList)
        for (const auto& cell : row)
            if (cell->index() == index && cell->gameObject()->IsActiveSelf())
                return cell.get();
    // Also the answer for an item that is in the data but scrolled out of the rows that exist.
    return nullptr;
}

void VerticalScrollMove::EnableScroll(bool enable)
{
    Get<ScrollView>()->SetEnabled(enable);
}

void VerticalScrollMove::setSelect(const ItemCell& chosen)
{
    for (const Row& row : loopPrefabList.allItemList)
        for (const auto& cell : row)
            cell->setSelect(cell.get() == &chosen);
}

int VerticalScrollMove::getCurSelectedIndex() const
{
    for (const Row& row : loopPrefabList.allItemList)
        for (const auto& cell : row)
            if (cell->selected())
                return cell->index();
    return 0;
}

void VerticalScrollMove::OnSwitchLanguage(const Payload&)
{
    for (const Row& row : loopPrefabList.allItemList)
        for (const auto& cell : row)
            cell->OnLocalize();
}
