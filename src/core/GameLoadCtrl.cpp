#include "core/GameLoadCtrl.h"

#include "core/CSUtils.h"
#include "data/packed/ConfigManager.h"
#include "engine/time/Clock.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <cctype>

namespace
{
using Reader = void (*)(DynamicPacket&);

Reader ReaderOf(const std::string& table)
{
    if (table == "AssetBundleInfo")
        return [](DynamicPacket& packet) { AssetBundleInfoCfgMgr::Instance().Deserialize(packet); };
    if (table == "Nurse")
        return [](DynamicPacket& packet) { NurseCfgMgr::Instance().Deserialize(packet); };
    if (table == "Publicity")
        return [](DynamicPacket& packet) { PublicityCfgMgr::Instance().Deserialize(packet); };
    return nullptr;
}
} // namespace

std::string AssetbundleLoadMgr::GetStreamingAssets()
{
    return CSUtils::GetStreamingAssets();
}

void AssetbundleLoadMgr::LoadGameConfig(const std::string& configname, LoadFinishDelegate loadFinish)
{
    const auto finish = [loadFinish](bool succeed)
    {
        if (loadFinish)
            loadFinish(succeed);
    };
    const Reader read = ReaderOf(configname);
    if (!read)
    {
        Errors::Report("no table " + configname + ", loading nothing");
        finish(false);
        return;
    }
    if (!LoadingData.insert(configname).second)
    {
        Errors::Note("configname = " + configname + "    忽略避免重复加载");
        finish(false);
        return;
    }
    Errors::Note("LoadGameConfig  加载  " + configname);

    const double start = Clock::RealTime();
    Routine(Owner::Process())
        .WaitFrame()
        .Do(
            [=, this]
            {
                std::string path = configname;
                std::ranges::transform(path, path.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
                path = GetStreamingAssets() + "/" + path + ".bytes";
                const bool succeed = Guard("加载失败  " + path,
                    [&]
                    {
                        DynamicPacket packet = ConfigManager::OpenPacket(path);
                        read(packet);
                    });
                // Released before anybody is told, so that whoever failed may try again at once.
                LoadingData.erase(configname);
                dataLoadFinish = true;
                Errors::Note("ReadDataFinish-------" + configname + "------" + std::to_string(Clock::RealTime() - start));
                finish(succeed);
            })
        .Start();
}

void GameLoadCtrl::LoadAllAssetBundle()
{
    AssetbundleLoadMgr::GetInstance().LoadGameConfig("AssetBundleInfo",
        [this](bool finish)
        {
            if (finish)
                LoadAssetBundle();
            else
                LoadFinish = true;
        });
}

void GameLoadCtrl::LoadAssetBundle()
{
    const AssetBundleInfoCfgMgr& bundles = AssetBundleInfoCfgMgr::Instance();
    const AssetBundleInfoCfg* next = nullptr;
    for (const auto& [id, bundle] : bundles.Dict())
        if (id >= assetbundleIndex && id <= bundles.GetMaxID() && (!next || id < next->id))
            next = &bundle;
    if (!next)
    {
        LoadFinish = true;
        return;
    }
    assetbundleIndex = next->id + 1;
    AssetbundleLoadMgr::GetInstance().LoadGameConfig(next->name, [this](bool) { LoadAssetBundle(); });
}
