// Small tables that come packed in a file instead of in the program. The game ships none.
#pragma once

#include "base/OrderedMap.h"
#include "data/packed/DynamicPacket.h"

#include <algorithm>

struct AssetBundleInfoCfg
{
    static constexpr int SmallestSize = 8;
    int id = 0;
    std::string name;
    void Deserialize(DynamicPacket& packet)
    {
        id = packet.PackReadInt32();
        name = packet.PackReadString();
    }
};

struct NurseCfg
{
    static constexpr int SmallestSize = 4;
    int level = 0;
    void Deserialize(DynamicPacket& packet) { level = packet.PackReadInt32(); }
};

struct PublicityCfg
{
    static constexpr int SmallestSize = 8;
    int level = 0;
    float roleNum = 0;
    void Deserialize(DynamicPacket& packet)
    {
        level = packet.PackReadInt32();
        roleNum = packet.PackReadFloat();
    }
};

// Rows in the order in which their keys first came. A key that comes again replaces its row.
template <class Self, class Row, int Row::*Key> class PackedTable
{
public:
    static Self& Instance()
    {
        static Self* const table = new Self;
        return *table;
    }

    const OrderedMap<int, Row>& Dict() const { return mDict; }
    int GetCount() const { return int(mDict.Count()); }
    int GetMaxID() const { return lastKey; } // the key added last, not the largest; -1 without rows
    void Clear()
    {
        mDict.Clear();
        lastKey = -1;
    }

    // Adds to what is there. Rows read before an error stay.
    void Deserialize(DynamicPacket& packet)
    {
        const int count = std::max(packet.PackReadInt32(), 0);
        packet.CheckCount(count, Row::SmallestSize);
        for (int i = 0; i < count; ++i)
        {
            Row row;
            row.Deserialize(packet);
            const int key = row.*Key;
            if (!mDict.Contains(key))
                lastKey = key;
            mDict.Set(key, std::move(row));
        }
    }

protected:
    PackedTable() = default;
    const Row* Find(int key) const { return mDict.Find(key); }

private:
    OrderedMap<int, Row> mDict;
    int lastKey = -1;
};

struct AssetBundleInfoCfgMgr : PackedTable<AssetBundleInfoCfgMgr, AssetBundleInfoCfg, &AssetBundleInfoCfg::id>
{
    const AssetBundleInfoCfg* GetDataByid(int id) const { return Find(id); }
};

struct NurseCfgMgr : PackedTable<NurseCfgMgr, NurseCfg, &NurseCfg::level>
{
    const NurseCfg* GetDataBylevel(int level) const { return Find(level); }
};

struct PublicityCfgMgr : PackedTable<PublicityCfgMgr, PublicityCfg, &PublicityCfg::level>
{
    const PublicityCfg* GetDataBylevel(int level) const { return Find(level); }
};

// All of these throw a PacketError for a file that cannot be read to its end.
namespace ConfigManager
{
void LoadConfig(const std::string& cfgdatapath);   // a file with the three tables
void Deserialize(DynamicPacket& dynamicPacket);    // the three tables, one behind the other
DynamicPacket OpenPacket(const std::string& path); // what a packed file holds: a byte count, then so many bytes
} // namespace ConfigManager
