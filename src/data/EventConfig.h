// The timed offers, and what the loudspeaker, the hospital's log and the story dialogues say.
#pragma once

#include "data/Table.h"

namespace Config
{
struct EventCell
{
    std::string name;
    int type;                       // GameEventType
    std::string name_lan, desc_lan; // text keys
    std::string icon;               // in the atlas "item"
    int num01;                      // the reward: minutes, diamonds, patients, or times the average pay of a cure
    std::string eventdesc;          // text key, takes num01
    std::string buttonid;           // by commas: 101 pay diamonds, 102 watch a video, 103 no
    std::string buttondesc01, buttondesc02, buttondesc03; // text keys, in the order of the buttons
    int diamond;                                          // price of button 101
    float cd;                                             // minutes between two offers; 0: never by itself
    std::string eventButtonIcon;                          // in the atlas "events"
    std::string spineResPath;                             // the figure that speaks, and how it moves
    std::string anima_man01;
    float anima_cd01; // seconds
    std::string anima_man02;
    float anima_cd02;
    std::string anima_man03;
    float anima_cd03;
    std::string anima_idle;
};

class EventConfig : public Table<EventConfig, EventCell>
{
public:
    void InitData();
};

struct MsgInfoCell
{
    std::string eventName;
    int type;         // SpeakerMsgType; the first row of a type is the one announced
    std::string desc; // text key
    int loop;         // how often it runs through
    int cd;           // minutes before it may come again
};

class MsgInfoConfig : public Table<MsgInfoConfig, MsgInfoCell>
{
public:
    void InitData();
};

struct TopInfoCell
{
    std::string info;
    int type; // LogEventType
    std::string title;
    std::string desc; // text key
    std::string icon; // in the atlas "trophy"
};

class TopInfoConfig : public Table<TopInfoConfig, TopInfoCell>
{
public:
    void InitData();
};

struct PlotDialogCell
{
    std::string roleType; // "nurse" stands left, everybody else right
    int roleDir;
    int rolePos;
    float showtime;      // seconds that the finished line stays
    std::string content; // text key
    int nextDialog;      // -1: the end
};

class PlotDialogConfig : public Table<PlotDialogConfig, PlotDialogCell>
{
public:
    void InitData();
};
} // namespace Config
