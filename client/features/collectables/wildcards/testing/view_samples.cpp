/*
 * Adds sample payloads for the wildcard selection and home screens when these constants are
 * initialised. The selection sample leaves the fetch flag false, so the screen shows the wildcards
 * that the model already has.
 */
#include "client/features/collectables/wildcards/impl/open_collectables_wildcards_cards_selection_command.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

const bool kSelectionIsAdded =
    ViewSample::Add(ViewDefinitions::CollectablesWildcardsCardsSelectionView,
                    {.Payload = [] { return views::Payload(CollectablesCardSelectionPayload()); }});
const bool kHomeIsAdded = ViewSample::Add(ViewDefinitions::CollectablesWildcardsHomeView,
                                          {.Payload = [] { return views::Payload(std::int64_t{1}); }});

}  // namespace
}  // namespace qs::collectables
