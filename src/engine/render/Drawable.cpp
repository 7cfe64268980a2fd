/*
 * Lists drawables from construction to destruction, so that All can offer them, active or not.
 */
#include "engine/render/Drawable.h"

namespace
{
std::vector<Drawable*>& List()
{
    static std::vector<Drawable*> all;
    return all;
}
} // namespace

Drawable::Drawable()
{
    List().push_back(this);
}
Drawable::~Drawable()
{
    std::erase(List(), this);
}
const std::vector<Drawable*>& Drawable::All()
{
    return List();
}
