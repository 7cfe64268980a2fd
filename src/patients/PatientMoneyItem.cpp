#include "patients/PatientMoneyItem.h"

#include "app/GameMgr.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"

void PatientMoneyItem::Click()
{
    GameMgr::GetInstance().AddCureMoney(Money);
    ShakePhone::ShakeLight();
    ResourceMgr::GetInstance().Recycle(&Object());
}
