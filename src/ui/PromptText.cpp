#include "ui/PromptText.h"

void PromptText::CreatePromptText(const std::string&) {}
