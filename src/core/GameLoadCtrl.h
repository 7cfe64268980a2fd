// Loads packed tables while the game runs: first the list of all, then one after another. The game ships none.
#pragma once

#include "core/Singleton.h"

#include <functional>
#include <set>
#include <string>

class DynamicPacket;

class AssetbundleLoadMgr : public Singleton<AssetbundleLoadMgr>
{
public:
    using LoadFinishDelegate = std::function<void(bool succeed)>;

    void Init() override {}
    // Reads the table of that name in a later frame. A table that is just being loaded is refused.
    void LoadGameConfig(const std::string& configname, LoadFinishDelegate loadFinish = {});
    bool GetDataLoadFinish() const { return dataLoadFinish; } // one was read or failed
    static std::string GetStreamingAssets();                  // the folder of the packed tables

private:
    void ReadData(const std::string& path, const std::string& configname, LoadFinishDelegate loadFinish);
    void Deserialize(DynamicPacket& dynamicPacket, const std::string& configname);

    bool dataLoadFinish = false;
    std::set<std::string> LoadingData; // the files being read
};

class GameLoadCtrl : public Singleton<GameLoadCtrl>
{
public:
    void Init() override {}
    void LoadAllAssetBundle();
    bool Finsh() const { return LoadFinish; }

private:
    void LoadAssetBundleInfo();
    void StartLoadAllAssetBundle(bool finish);
    void LoadAssetBundle();

    static constexpr const char* AssetBundleInfoConfigName = "AssetBundleInfo"; // the list of the others
    int assetbundleIndex = 0;                                                   // the next one has at least this id
    bool LoadFinish = false;
};
