#include "framework/kit/preload.h"
#include "canvas/rehearsal.h"

void framework::preloadFigures(std::span<const Widget> table) {
    for (const Widget& widget : table)
        if (widget.kind == Widget::Kind::Figure)
            canvas::preloadFigure(std::string(widget.picture) + ".json", std::string(widget.atlas) + ".atlas");
}
