#pragma once

#include "client/features/starscapes/data/temporal_constellation.h"

namespace qs::starscapes {

enum class TemporalConstellationStatus { Past, Present, Future, Revived };

// Between its two times, a constellation counts as revived already.
inline TemporalConstellationStatus StatusOf(const TemporalConstellation& constellation, DateTime now) {
  if (constellation.ActiveFrom() > now) return TemporalConstellationStatus::Future;
  if (constellation.ActiveTo() >= now) return TemporalConstellationStatus::Present;
  return constellation.ReviveTo() < now ? TemporalConstellationStatus::Past : TemporalConstellationStatus::Revived;
}

}  // namespace qs::starscapes
