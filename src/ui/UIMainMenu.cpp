/*
 * Lets UIManager create the main menu by its class name.
 */
#include "ui/UIMainMenu.h"

#include "ui/UIManager.h"

static const NamedPage<UIMainMenu> page;
