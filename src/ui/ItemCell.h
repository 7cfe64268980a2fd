// One entry of a list. As the list scrolls, the same entry shows other rows.
#pragma once

#include "engine/events/EventBus.h"
#include "engine/ui/Rect.h"

#include <string>

class ItemCell : public Living
{
public:
    SceneObject* transform() const { return _go.Get(); }
    SceneObject* gameObject() const { return _go.Get(); }
    UiRect* rectTransform() const { return _rect.Get(); }
    int index() const { return m_index; }
    bool selected() const { return isSelected; }

    // Called by the list.
    virtual void Init(SceneObject& go);                     // once
    virtual void updateItem(int index) { m_index = index; } // show the data of that row
    virtual void setSelect(bool isSelect) { isSelected = isSelect; }
    virtual void BeforeDestory() {} // the last chance to give things back
    virtual void OnLocalize() {}

protected:
    template <class T> T* GetCompent(const std::string& path) const
    {
        const SceneObject* found = Find(path);
        return found ? found->Get<T>() : nullptr;
    }

    int m_index = 0;
    Ref<SceneObject> _go;
    Ref<UiRect> _rect;
    bool isSelected = false;

private:
    const SceneObject* Find(const std::string& path) const; // warns
};
