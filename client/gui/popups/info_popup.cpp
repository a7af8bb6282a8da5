/*
 * Defines two ready-made information popups with one button each; fields left out keep their
 * defaults, so the other button stays off.
 */
#include "client/gui/popups/info_popup.h"

namespace qs::popups {

const InfoPopupConfiguration BetWarningConfiguration::PopupConfiguration = {
    .Title = "POPUP:BET_WARNING_TITLE",
    .Message = "POPUP:BET_WARNING_MESSAGE",
    .OkButtonText = "POPUP:BET_WARNING_CONTINUE",
    .HasOkButton = true,
};

// Offers only the cancel button, so an AcceptAction would have no button to call it.
const InfoPopupConfiguration GenericInfoPopupConfigurations::CollectConcurrentRequestInfoConfiguration = {
    .Title = "ERROR_POPUP:ERROR_COLLECTION_CONCURRENT_REQUEST_TITLE",
    .Message = "ERROR_POPUP:ERROR_COLLECTION_CONCURRENT_REQUEST_DESCRIPTION",
    .CancelButtonText = "Popup:ERROR_OK_BUTTON",
    .HasCancelButton = true,
};

}  // namespace qs::popups
