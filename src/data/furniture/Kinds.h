// Every kind of furniture: its name, its description, its picture and what it becomes. Rooms share most of them.
#pragma once

#include "data/furniture/Furniture.h"

namespace Furniture
{
// clang-format off
//                                 name              description            icon        models of levels 2 to 12
constexpr Kind RecordsCabinet   = {"h_furniture_01", "h_furniture_desc_01", "c_lvup_22", "guizi02_##"};
// The model's number follows neither the text's nor the icon's, here and in many lines below, so
// none can be derived from another.
constexpr Kind FileCabinet      = {"h_furniture_02", "h_furniture_desc_02", "c_lvup_15", "guizi01_##"};
constexpr Kind LargeCabinet     = {"h_furniture_08", "h_furniture_desc_08", "c_lvup_06", "guizi03_##"};
constexpr Kind Bookcase         = {"h_furniture_09", "h_furniture_desc_09", "c_lvup_10", "shugui_##"};
constexpr Kind Desk             = {"h_furniture_12", "h_furniture_desc_12", "c_lvup_19", "bangongzhuo_##"};
constexpr Kind Chair            = {"h_furniture_13", "h_furniture_desc_13", "c_lvup_13", "yizi_##"};
// Shares its texts with Chair but has its own icon and models. A change to the text key in one
// line leaves the other as it was.
constexpr Kind RowOfChairs      = {"h_furniture_13", "h_furniture_desc_13", "c_lvup_09", "yizi02_##"};
constexpr Kind Lamp             = {"h_furniture_10", "h_furniture_desc_10", "c_lvup_11", "taideng_##"};
// Without later models the piece keeps the model from its own line in the room at all levels.
constexpr Kind Laptop           = {"h_furniture_31", "h_furniture_desc_31", "c_lvup_30"};

constexpr Kind Window           = {"h_furniture_07", "h_furniture_desc_07", "c_lvup_02", "chuanghu_##"};
// The guard room's picture has a single level, so these later models matter only to frames that
// can be upgraded.
constexpr Kind Frame            = {"h_furniture_14", "h_furniture_desc_14", "c_lvup_04", "picture_##"};
constexpr Kind ArtFrame         = {"h_furniture_43", "h_furniture_desc_43", "c_lvup_59"};
constexpr Kind AirConditioner   = {"h_furniture_42", "h_furniture_desc_42", "c_lvup_62"};
// There is no "##" here, so levels 2 to 12 all name the same model. In the cure rooms level 1 has
// it too; the casualty department starts with "miehuoqi_group" instead.
constexpr Kind Extinguisher     = {"h_furniture_05", "h_furniture_desc_05", "c_lvup_08", "miehuoqi"};
constexpr Kind TrashCan         = {"h_furniture_03", "h_furniture_desc_03", "c_lvup_07", "lajitong_##"};
// Same texts as TrashCan, but another icon and other models. The casualty department has one of
// each, so the two cannot be merged.
constexpr Kind HallTrashCan     = {"h_furniture_03", "h_furniture_desc_03", "c_lvup_03", "lajitong02_##"};

constexpr Kind Plant            = {"h_furniture_04", "h_furniture_desc_04", "c_lvup_18", "tree05_##"};
constexpr Kind DeskPlant        = {"h_furniture_32", "h_furniture_desc_32", "c_lvup_31"};
constexpr Kind Vase             = {"h_furniture_32", "h_furniture_desc_32", "c_lvup_16"};
// Has the icon of Plant but the texts of BigPlant.
constexpr Kind HallPlant        = {"h_furniture_35", "h_furniture_desc_35", "c_lvup_18"};
// The dean's office lets its big plants rise to level 3 only. That limit stands with each piece,
// not here, so a big plant listed without it would get all 12 levels.
constexpr Kind BigPlant         = {"h_furniture_35", "h_furniture_desc_35", "c_lvup_17"};

// Serves both monitors of a cure room, pieces 10 and 15. With no later models, "TV_a" and "TV_b"
// stay distinct at every level.
constexpr Kind Instruments      = {"h_furniture_06", "h_furniture_desc_06", "c_lvup_05"};
constexpr Kind Bed              = {"h_furniture_24", "h_furniture_desc_24", "c_lvup_29", "bingchuang_##"};
constexpr Kind EmergencyBed     = {"h_furniture_48", "h_furniture_desc_48", "c_lvup_60"};
// The three monitors of the casualty department differ only by the model in their own lines, and
// keep that difference when upgraded.
constexpr Kind HeartMonitor     = {"h_furniture_49", "h_furniture_desc_49", "c_lvup_54"};
constexpr Kind Partition        = {"h_furniture_25", "h_furniture_desc_25", "c_lvup_37"};
constexpr Kind WalkingMachine   = {"h_furniture_26", "h_furniture_desc_26", "c_lvup_27"};
constexpr Kind WalkingStairs    = {"h_furniture_27", "h_furniture_desc_27", "c_lvup_38"};
constexpr Kind WalkingPath      = {"h_furniture_28", "h_furniture_desc_28", "c_lvup_39"};
constexpr Kind RestBench        = {"h_furniture_29", "h_furniture_desc_29", "c_lvup_26"};
constexpr Kind DrugCabinet      = {"h_furniture_30", "h_furniture_desc_30", "c_lvup_28", "Pharmacy_##"};

constexpr Kind FlushToilet      = {"h_furniture_16", "h_furniture_desc_16", "c_lvup_21"};
constexpr Kind Urinal           = {"h_furniture_17", "h_furniture_desc_17", "c_lvup_12"};
constexpr Kind HandDryer        = {"h_furniture_18", "h_furniture_desc_18", "c_lvup_35"};
constexpr Kind Sink             = {"h_furniture_19", "h_furniture_desc_19", "c_lvup_36"};
// The models of this and the next three kinds are numbered 04, 03, 01, 02 while their texts run
// from 20 to 23; putting either in sequence would swap the looks.
constexpr Kind Shelf            = {"h_furniture_20", "h_furniture_desc_20", "c_lvup_24", "gongjujian04_##"};
constexpr Kind Ladder           = {"h_furniture_21", "h_furniture_desc_21", "c_lvup_25", "gongjujian03_##"};
constexpr Kind CleaningTools    = {"h_furniture_22", "h_furniture_desc_22", "c_lvup_01", "gongjujian01_##"};
constexpr Kind SundryTools      = {"h_furniture_23", "h_furniture_desc_23", "c_lvup_23", "gongjujian02_##"};

constexpr Kind RegistrationForm = {"h_furniture_33", "h_furniture_desc_33", "c_lvup_40"};
constexpr Kind WaterDispenser   = {"h_furniture_34", "h_furniture_desc_34", "c_lvup_14", "yinshuiji_##"};
// The four machines in the halls start with different models, but from level 2 on they share this
// family, so two machines of the same level look alike.
constexpr Kind VendingMachine   = {"h_furniture_36", "h_furniture_desc_36", "c_lvup_20", "Machine_##"};
// Shares icon and models with RowOfChairs; only the texts differ.
constexpr Kind Bench            = {"h_furniture_37", "h_furniture_desc_37", "c_lvup_09", "yizi02_##"};

// Only six looks: levels 7 to 12 still cost and add something but keep the look of level 6.
// Without the 6, models up to level 12 would be asked for.
constexpr Kind DeanSofas        = {"h_furniture_38", "h_furniture_desc_38", "c_lvup_65", "s01_shafa_##", 6};
constexpr Kind LoungeSofas      = {"h_furniture_38", "h_furniture_desc_38", "c_lvup_65", "s01_shafa02_##", 6};
// The icon belongs to the "qm_lvup_" family, as the cure devices' does, which is why icons are
// written as whole names and not as numbers.
constexpr Kind BunkBed          = {"h_furniture_39", "h_furniture_desc_39", "qm_lvup_restroom"};
constexpr Kind Wardrobe         = {"h_furniture_40", "h_furniture_desc_40", "c_lvup_68", "StaffRoom_wj03_##"};
constexpr Kind Television       = {"h_furniture_41", "h_furniture_desc_41", "c_lvup_58", "s01_TV_##"};
constexpr Kind KitchenCounter   = {"h_furniture_44", "h_furniture_desc_44", "c_lvup_70", "diningroom_02_##"};
constexpr Kind WorkBench        = {"h_furniture_45", "h_furniture_desc_45", "c_lvup_69", "diningroom_03_##"};
constexpr Kind ServingTable     = {"h_furniture_46", "h_furniture_desc_46", "c_lvup_72", "diningroom_04_##"};
// All four sets of the dining hall use this kind. Their lines name models a to d for level 1;
// after that the level alone decides the look.
constexpr Kind DiningSet        = {"h_furniture_47", "h_furniture_desc_47", "c_lvup_73", "diningroom_01_##"};
// clang-format on

// Praise that grows slowly.
constexpr Effect MorePraise = {AddHappy, {5, 10, 10, 10, 10, 10, 15, 15, 15, 15, 15, 20}};
} // namespace Furniture
