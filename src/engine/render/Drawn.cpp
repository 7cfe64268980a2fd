/*
 * Lists enabled objects with their index, so that removal just moves the last one.
 */
#include "engine/render/Drawn.h"

namespace
{
std::vector<Drawn*> all;
}

void Drawn::OnEnable()
{
    index = all.size();
    all.push_back(this);
}

void Drawn::OnDisable()
{
    all[index] = all.back();
    all[index]->index = index;
    all.pop_back();
}

const std::vector<Drawn*>& Drawn::All()
{
    return all;
}
