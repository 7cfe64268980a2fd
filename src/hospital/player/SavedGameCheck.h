// Whether a saved game can be played on. One that cannot is put aside, and the one before it is loaded.
#pragma once

struct PlayerData;

bool IsOldPlayerData(const PlayerData& data); // of the first version
bool IsPossible(const PlayerData& data);      // numbers that no game reaches come from a damaged text
