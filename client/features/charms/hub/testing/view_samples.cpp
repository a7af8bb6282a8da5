/*
 * Adds a sample of the usage info popup, whose payload is the maximum number of uses, here 3.
 */
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

const bool kUsageInfoIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::CharmsUsageInfoPopup, {.Payload = [] { return views::Payload(3); }});

}  // namespace
}  // namespace qs::charms
