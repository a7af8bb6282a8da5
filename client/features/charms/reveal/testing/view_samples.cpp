/*
 * Registers samples of the normal and the special reveal view during static initialization, both
 * with an empty upgrade result as payload.
 */
#include "client/features/charms/parts/fragment_reveal_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

std::shared_ptr<views::IPayloadInjector> EmptyResult() {
  return views::Payload(FragmentRevealPayload{.ToReveal = CharmsUpgradeResult()});
}

// The second sample is added only if adding the first returns true.
const bool kRevealsAreAdded =
    views::ViewSample::Add(views::ViewDefinitions::NormalFragmentRevealView, {.Payload = EmptyResult}) &&
    views::ViewSample::Add(views::ViewDefinitions::SpecialFragmentRevealView, {.Payload = EmptyResult});

}  // namespace
}  // namespace qs::charms
