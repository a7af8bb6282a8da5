/*
 * Adds a sample of the charms loading screen during static initialization, with a payload whose
 * loading task has already completed.
 */
#include "client/features/charms/parts/impl/load_and_open_charms_command.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

std::shared_ptr<views::IPayloadInjector> FinishedLoad() {
  const auto loading = Make<TaskReference<>>();
  loading->CancellationTokenSource.emplace();
  loading->Task = Task<>::FromResult();
  return views::Payload(CharmsLoadingScreenPayload{loading, "lobby"});
}

// The function is passed uncalled, so registering the sample builds no payload yet.
const bool kLoadingScreenIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::CharmsLoadingScreen, {.Payload = FinishedLoad});

}  // namespace
}  // namespace qs::charms
