// A bar for the player's level that stands in a scene: it hides, as the level is shown beside the money.
#include "engine/objects/SceneObject.h"

class PlayerLevelProgress : public Component
{
public:
    void OnFirstFrame() override { Object().SetActive(false); }
};

static const NamedComponent<PlayerLevelProgress> playerLevelProgress("PlayerLevelProgress");
