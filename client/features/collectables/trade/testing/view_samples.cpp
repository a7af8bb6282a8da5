/*
 * Adds sample payloads for the three trade views, so that they can be shown without a running
 * game. The calls are made by the initialisers of constants, and the resulting values are not used
 * here. Each payload is given as a function that builds fresh data when called.
 */
#include "client/features/collectables/testing/sample_collectables.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

const bool kTradeIsAdded =
    ViewSample::Add(ViewDefinitions::CollectablesTradeView,
                    {.Payload = [] { return views::Payload(SampleCollectables().Manager->Albums().front()); }});
// The reveal takes a box tier. This one is updated from a default configuration, so it needs no
// season.
const bool kPackIsAdded = ViewSample::Add(ViewDefinitions::CollectablesTradingPackReveal, {.Payload = [] {
                                            const auto pack = std::make_shared<BoxTier>();
                                            pack->Update(std::make_shared<api::collectables::BoxTierConfiguration>());
                                            return views::Payload(pack);
                                          }});
const bool kTutorialIsAdded =
    ViewSample::Add(ViewDefinitions::CollectablesTradeTutorialPopup,
                    {.Payload = [] { return views::Payload(tutorials::CreateTutorialViewPayload()); }});

}  // namespace
}  // namespace qs::collectables
