/*
 * Gives things a rising age at birth and keeps them in the drawing list while enabled; destruction
 * takes them out too.
 */
#include "platform/stage/drawn.h"

#include "platform/stage/drawing_list.h"

namespace stage {
namespace {

unsigned lastAge = 0;

}  // namespace

Drawn::Drawn() : age(++lastAge) {}
Drawn::~Drawn() { DrawingList::Leave(*this); }
void Drawn::Enabled() { DrawingList::Join(*this); }
void Drawn::Disabled() { DrawingList::Leave(*this); }

}  // namespace stage
