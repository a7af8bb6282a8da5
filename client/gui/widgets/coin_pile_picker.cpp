/*
 * Instantiates the component template for CoinPilePicker, whose methods are all inline in its
 * header.
 */
#include "client/gui/widgets/coin_pile_picker.h"

template class qs::KnownComponent<qs::widgets::CoinPilePicker>;
