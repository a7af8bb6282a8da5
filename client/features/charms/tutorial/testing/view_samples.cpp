/*
 * Registers a sample of the welcome popup for tests, built with an empty list of rewards.
 */
#include <memory>
#include <vector>

#include "api/shared/records.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

// Add() runs while this constant is initialised. With no rewards the popup's quantity is 0.
const bool kWelcomeIsAdded = views::ViewSample::Add(
    views::ViewDefinitions::CharmsWelcomeTutorialPopup,
    {.Payload = [] { return views::Payload(std::vector<std::shared_ptr<api::shared::IReward>>()); }});

}  // namespace
}  // namespace qs::charms
