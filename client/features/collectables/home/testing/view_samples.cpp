/*
 * Registers a sample of the collectables home at static initialisation, with a payload made from a
 * default-constructed view model.
 */
#include "client/features/collectables/collectables_home_view_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

const bool kHomeIsAdded = views::ViewSample::Add(
    views::ViewDefinitions::CollectablesHome, {.Payload = [] { return views::Payload(CollectablesHomeViewModel()); }});

}  // namespace
}  // namespace qs::collectables
