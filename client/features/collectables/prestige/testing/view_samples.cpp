/*
 * Registers a sample of the invitation popup, with a payload that has no listeners, so that the
 * view can be shown without the command.
 */
#include "client/features/collectables/prestige/impl/open_collectables_prestige_on_boarding_command.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

// The constant exists for its initialiser, which adds the sample during static initialisation.
const bool kInvitationIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::CollectablesPrestigeOnBoardingPopup,
                           {.Payload = [] { return views::Payload(std::make_shared<PrestigeOnBoardingViewModel>()); }});

}  // namespace
}  // namespace qs::collectables
