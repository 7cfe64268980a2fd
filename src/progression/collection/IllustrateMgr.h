// The collection book: every kind of patient that came, and every department that is open.
#pragma once

#include "core/Singleton.h"

#include <string>
#include <vector>

struct IllustrateData;

class IllustrateMgr : public Singleton<IllustrateMgr>
{
public:
    void Init() override {}
    IllustrateData& GetIllustrateData();
    bool IsHaveIllustrate(int configID); // keys of the patient and department tables
    bool IsHaveIllustrate(const std::string& configID);
    void AddIllustrate(int configID);
    void AddIllustrate(const std::string& configID);
    const std::vector<int>& NewIllustrateIdList() const { return _newConfigIdList; }

private:
    std::vector<int> _newConfigIdList; // met since the start of the game, and not looked at
};
