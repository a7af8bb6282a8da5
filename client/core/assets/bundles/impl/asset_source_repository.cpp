/*
 * Keeps asset sources by name and lets listeners settle a clash between two different sources of
 * one name. AddSources stores a source at once unless a different one already holds the name;
 * RaiseConflict then queues a conflict and offers it to the listeners. A decision comes back
 * through OnDecided, which either swaps in the new source or leaves the current one. Until then,
 * the current source stays in use.
 */
#include "client/core/assets/bundles/impl/asset_source_repository.h"

#include <algorithm>
#include <utility>

namespace qs::assets {
namespace {

class AssetSourceConflict final : public Object, public IAssetSourceConflict {
 public:
  using Decided = Callback<const IAssetSourceConflict&, bool>;

  AssetSourceConflict(AssetSourcePtr current, AssetSourcePtr clashing, Decided decided)
      : _current(std::move(current)), _new(std::move(clashing)), _decided(std::move(decided)) {}

  const AssetSourcePtr& CurrentSource() const override { return _current; }
  const AssetSourcePtr& NewSource() const override { return _new; }
  bool IsHandled() const override { return _isHandled; }

  void AcceptNew() override { Decide(true); }
  // Stops the round of listeners but leaves the conflict pending, so it can still be accepted or
  // rejected later.
  void Postpone() override { _isHandled = true; }
  void RejectNew() override { Decide(false); }

 private:
  void Decide(bool isAccepted) {
    const auto alive = Self(this);  // the repository may be the only owner, and it drops the conflict
    _isHandled = true;
    _decided(*this, isAccepted);
  }

  const AssetSourcePtr _current;
  const AssetSourcePtr _new;
  const Decided _decided;
  bool _isHandled = false;
};

}  // namespace

void AssetSourceRepository::AddSources(const AssetSources& sources) {
  for (const AssetSourcePtr& source : sources) {
    const AssetSourcePtr current = FindSource(source->Name());
    // Compares the sources themselves, not the pointers, so adding an equal source again replaces
    // the stored one without a conflict.
    if (!current || *current == *source) {
      _sources[source->Name()] = source;
    } else {
      RaiseConflict(current, source);
    }
  }
}

void AssetSourceRepository::RemoveSources(const AssetSources& sources) {
  for (const AssetSourcePtr& source : sources) _sources.erase(source->Name());
}

void AssetSourceRepository::RemoveSources(const std::vector<std::string>& names) {
  for (const std::string& name : names) _sources.erase(name);
}

AssetSources AssetSourceRepository::GetAllSources() const {
  AssetSources all;
  for (const auto& [name, source] : _sources) all.push_back(source);
  return all;
}

void AssetSourceRepository::AddConflictListener(Listener listener) {
  _conflictListeners.push_back(std::move(listener));
}

void AssetSourceRepository::RemoveConflictListener(const Listener& listener) {
  // Removes the first match only, so a listener that was added twice must be removed twice.
  const auto found = std::ranges::find(_conflictListeners, listener);
  if (found != _conflictListeners.end()) _conflictListeners.erase(found);
}

void AssetSourceRepository::Dispose() {
  // A decision made after this finds its conflict no longer pending and changes nothing.
  _pendingConflicts.clear();
  _conflictListeners.clear();
  _sources.clear();
}

AssetSourcePtr AssetSourceRepository::FindSource(const std::string& name) const {
  const auto found = _sources.find(name);
  return found == _sources.end() ? nullptr : found->second;
}

void AssetSourceRepository::RaiseConflict(AssetSourcePtr current, AssetSourcePtr clashing) {
  const std::shared_ptr<IAssetSourceConflict> conflict = Make<AssetSourceConflict>(
      std::move(current), std::move(clashing), AssetSourceConflict::Decided(this, &AssetSourceRepository::OnDecided));
  // Must come before the listeners run: one may decide at once, and OnDecided ignores a conflict
  // that is not pending.
  _pendingConflicts.push_back(conflict);
  // Walks a copy, because a listener may add or remove listeners during the call.
  for (const Listener& listener : std::vector(_conflictListeners)) {
    listener(conflict);
    if (conflict->IsHandled()) break;
  }
}

void AssetSourceRepository::OnDecided(const IAssetSourceConflict& conflict, bool isAccepted) {
  // The first decision takes the conflict off the list, so a second one, such as AcceptNew after
  // RejectNew, has no effect.
  const bool wasPending = std::erase_if(_pendingConflicts, [&](const auto& each) { return each.get() == &conflict; });
  if (!wasPending || !isAccepted) return;
  // Frees the name first. Otherwise AddSources would meet the current source again and raise the
  // same conflict anew.
  _sources.erase(conflict.NewSource()->Name());
  AddSources({conflict.NewSource()});
}

}  // namespace qs::assets
