#include "engine/ui/Painter.h"

void UiPainter::Draw() {}
