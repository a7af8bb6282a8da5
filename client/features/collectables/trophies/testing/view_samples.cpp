/*
 * Registers a sample payload for the trophy showcase while static objects are initialized: a gold
 * trophy that is achieved and therefore also counts as seen.
 */
#include "client/features/collectables/trophy_data.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

const bool kTrophyIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::CollectablesTrophyShowcaseView,
                           {.Payload = [] { return views::Payload(Make<TrophyData>("summer-a", "gold", true)); }});

}  // namespace
}  // namespace qs::collectables
