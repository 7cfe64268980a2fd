/*
 * Fills table managers from packed files, one after another and spread over frames.
 * AssetbundleLoadMgr turns a name into a path, refuses unknown names and files already being read,
 * and lets a routine fill the table a frame later. GameLoadCtrl first asks for the list of tables,
 * then walks it by ascending id, each callback asking for the next. A listed table that fails does
 * not stop the walk.
 */
#include "core/GameLoadCtrl.h"

#include "core/CSUtils.h"
#include "data/packed/ConfigManager.h"
#include "engine/time/Clock.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <cctype>
#include <map>

namespace
{
template <class Table> void Read(DynamicPacket& packet)
{
    Table::Instance().Deserialize(packet);
}

// A table can be loaded only if its name stands here, spelled exactly as callers pass it.
const std::map<std::string, void (*)(DynamicPacket&)> Tables = {
    {"AssetBundleInfo", Read<AssetBundleInfoCfgMgr>},
    {"Nurse", Read<NurseCfgMgr>},
    {"Publicity", Read<PublicityCfgMgr>},
};
} // namespace

std::string AssetbundleLoadMgr::GetStreamingAssets()
{
    return CSUtils::GetStreamingAssets();
}

void AssetbundleLoadMgr::LoadGameConfig(const std::string& configname, LoadFinishDelegate loadFinish)
{
    std::string file = configname;
    // Only the file name is in small letters: AssetBundleInfo gives /assetbundleinfo.bytes.
    // tolower is undefined for negative values, hence the unsigned char.
    std::ranges::transform(file, file.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    const std::string path = GetStreamingAssets() + "/" + file + ".bytes";
    const bool known = Tables.contains(configname);
    // The order counts: an unknown name must not get into LoadingData, since only ReadData takes
    // paths out again.
    if (known && LoadingData.insert(path).second)
    {
        Errors::Note("LoadGameConfig  加载  " + configname);
        ReadData(path, configname, std::move(loadFinish));
        return;
    }
    if (known)
        Errors::Note("configname = " + configname + "    忽略避免重复加载");
    else
        Errors::Report("no table " + configname + ", loading nothing");
    if (loadFinish)
        loadFinish(false);
}

void AssetbundleLoadMgr::ReadData(const std::string& path, const std::string& configname, LoadFinishDelegate loadFinish)
{
    const double start = Clock::RealTime();
    Routine(Owner::Process())
        .WaitFrame()
        .Do(
            [=, this]
            {
                const bool succeed = Guard("加载失败  " + path,
                    [&]
                    {
                        DynamicPacket packet = ConfigManager::OpenPacket(path);
                        Deserialize(packet, configname);
                    });
                // Released before anybody is told, so that whoever failed may try again at once.
                LoadingData.erase(path);
                dataLoadFinish = true;
                Errors::Note("ReadDataFinish-------" + configname + "------" + std::to_string(Clock::RealTime() - start));
                if (loadFinish)
                    loadFinish(succeed);
            })
        .Start();
}

void AssetbundleLoadMgr::Deserialize(DynamicPacket& dynamicPacket, const std::string& configname)
{
    Tables.at(configname)(dynamicPacket);
}

void GameLoadCtrl::LoadAllAssetBundle()
{
    LoadAssetBundleInfo();
}

void GameLoadCtrl::LoadAssetBundleInfo()
{
    AssetbundleLoadMgr::GetInstance().LoadGameConfig(
        AssetBundleInfoConfigName, [this](bool finish) { StartLoadAllAssetBundle(finish); });
}

void GameLoadCtrl::StartLoadAllAssetBundle(bool finish)
{
    if (finish)
        LoadAssetBundle();
    else
        LoadFinish = true;
}

void GameLoadCtrl::LoadAssetBundle()
{
    const AssetBundleInfoCfgMgr& bundles = AssetBundleInfoCfgMgr::Instance();
    const AssetBundleInfoCfg* next = nullptr;
    // Finds the smallest id not yet handled, so gaps do no harm: with ids 1, 4 and 7 the index
    // goes 0, 2, 5, 8.
    for (const auto& [id, bundle] : bundles.Dict())
        if (id >= assetbundleIndex && id <= bundles.GetMaxID() && (!next || id < next->id))
            next = &bundle;
    if (!next)
    {
        LoadFinish = true;
        return;
    }
    // Moved on before the call, because an unknown name or a busy file calls back at once, inside
    // this very call.
    assetbundleIndex = next->id + 1;
    AssetbundleLoadMgr::GetInstance().LoadGameConfig(next->name, [this](bool) { LoadAssetBundle(); });
}
