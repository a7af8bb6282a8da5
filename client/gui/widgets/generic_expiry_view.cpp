/*
 * Instantiates KnownComponent for the expiry view, whose behavior is all inline.
 */
#include "client/gui/widgets/generic_expiry_view.h"

template class qs::KnownComponent<qs::widgets::GenericExpiryView>;
