/*
 * Loads a packed file into the three shared tables: OpenPacket copies the body into memory, so the
 * file may close, and Deserialize passes that one packet along.
 */
#include "data/packed/ConfigManager.h"

#include <fstream>

DynamicPacket ConfigManager::OpenPacket(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw PacketError("cannot open " + path);
    DynamicPacket whole(file);
    return DynamicPacket(whole.PackReadBytes(whole.PackReadInt32()));
}

void ConfigManager::LoadConfig(const std::string& cfgdatapath)
{
    DynamicPacket packet = OpenPacket(cfgdatapath);
    Deserialize(packet);
}

void ConfigManager::Deserialize(DynamicPacket& dynamicPacket)
{
    // The order is part of the format: each table starts where the last stopped.
    AssetBundleInfoCfgMgr::Instance().Deserialize(dynamicPacket);
    NurseCfgMgr::Instance().Deserialize(dynamicPacket);
    PublicityCfgMgr::Instance().Deserialize(dynamicPacket);
}
