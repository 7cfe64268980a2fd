#include "ui/UIHelp.h"

#include "ui/UIManager.h"

static const NamedPage<UIHelp> help;
static const NamedPage<UIProject> project;
static const NamedPage<UISurgeryMain> surgery;
static const NamedPage<UIDiseaseDetails> diseaseDetails;
