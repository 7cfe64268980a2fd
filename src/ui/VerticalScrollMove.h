// A list of any length that is made of no more rows than can be seen: the one that leaves at one end comes in again at the other.
#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/ItemCell.h"

#include <deque>
#include <memory>
#include <vector>

class VerticalScrollMove : public Component
{
public:
    template <class T> void InitListData(int itemCount)
    {
        makeCell = [] { return std::make_unique<T>(); };
        Build(itemCount);
    }
    void RemoveAllItems();         // and back to the top
    void UpdateAllShow();          // the data has changed, but not how much there is
    void UpdateMovePos(int index); // that row has left: those below it slide up. For lists of one column

    ItemCell* GetFirstItem() const; // of the topmost row; none in an empty list
    ItemCell* GetItemByIndex(int index) const;
    int GetCount() const { return int(loopPrefabList.allItemList.size()); } // of rows that exist
    float GetGridHeight() const { return gridRect->Size().y; }
    void EnableScroll(bool enable);
    void setSelect(const ItemCell& cell); // and no other
    int getCurSelectedIndex() const;      // 0 when none is

    void Refresh() { UpdateAllShow(); }
    void ScrollToTop();
    void ScrollToBottom();
    void MakeItemScrollToCenter(int index); // nearly: to the upper part of the view
    void MakeItemScrollToCenter(const ItemCell& cell);

    static void Describe(Fields<VerticalScrollMove>& fields);
    void OnCreate() override;
    void OnFrame() override;

private:
    using Row = std::vector<std::unique_ptr<ItemCell>>;
    struct LoopList // the rows that exist, from the top
    {
        std::deque<Row> allItemList;

        Row& getFirst() { return allItemList.front(); }
        Row& getLast() { return allItemList.back(); }
        void UpMove();   // the first one becomes the last
        void DownMove(); // and back
        ItemCell* GetItemWithIndex(int index) const;
    };
    void Build(int itemCount);
    void Clear();
    void Place(Row& row, int dataRow);
    Vec2 PlaceOf(int column, float dataRow) const;
    int TopRow(int rowCount) const;
    void ScrollTo(float offset);
    void OnScroll();
    void OnSwitchLanguage(const Payload&);

    Ref<UiRect> gridRect, cellTemplate;
    Vec2 spacing{0};
    int colCount = 1;

    std::function<std::unique_ptr<ItemCell>()> makeCell;
    LoopList loopPrefabList;
    int MaxCount = 0, itemYCount = 0;
    float itemHeight = 1, scrollRectWidth = 0, scrollRectHeight = 0;
    int upIndex = 0; // the data row that the topmost one shows
};
