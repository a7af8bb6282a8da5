/*
 * Registers the ad waiting popup with a made-up request as its payload, as a side effect of
 * initialising a constant.
 */
#include "client/features/marketing/ads/impl/ad_request.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::marketing {
namespace {

const bool kAdIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::WaitForAdsPopup,
                           {.Payload = [] { return views::Payload(AdRequest{.PlacementName = "urv_placement"}); }});

}  // namespace
}  // namespace qs::marketing
