#pragma once

// For journeys that play the tower without its screens.
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
