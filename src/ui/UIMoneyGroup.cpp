/*
 * Registers this type as a named page, before main runs.
 */
#include "ui/UIMoneyGroup.h"

#include "ui/UIManager.h"

static const NamedPage<UIMoneyGroup> page;
