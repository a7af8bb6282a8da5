/*
 * Registers a sample of the sector view during static initialization; its payload function makes a
 * fresh Sector from the argument 1 each time it is called.
 */
#include "client/features/starscapes/commands/starscapes_sector_view_payload.h"
#include "client/features/starscapes/data/sector.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

const bool kSectorIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::StarscapesSectorView,
                           {.Payload = [] { return views::Payload(StarscapesSectorViewPayload{Make<Sector>(1)}); }});

}  // namespace
}  // namespace qs::starscapes
