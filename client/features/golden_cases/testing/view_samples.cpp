/*
 * Adds the game's main view to the view samples, with a lambda that builds its payload on demand.
 */
#include "client/features/golden_cases/impl/golden_cases_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {
namespace {

// The constant exists so that Add runs during static initialisation.
const bool kScreenIsAdded = views::ViewSample::Add(views::ViewDefinitions::GoldenCasesMainView,
                                                   {.Payload = [] { return views::Payload(GoldenCasesPayload()); }});

}  // namespace
}  // namespace qs::golden_cases
