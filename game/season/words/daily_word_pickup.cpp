#include "engine/core/fields.h"
#include "engine/draw/mesh_renderer.h"
#include "game/data/authored_table.h"
#include "game/run/game_stats.h"
#include "game/season/words/daily_words_data.h"
#include "game/track/pickups/i_pickup.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

/// The models of the letters A to Z: content/words/Alphabet. They are loaded once for all pickups.
class Alphabet : public Component {
 public:
  COMPONENT(Alphabet, Letters)
  std::vector<Asset<Mesh>> Letters;
};
DEFINE(Alphabet)

/// A letter on the track: the first that is still missing in today's word. When one is taken, all others change
/// together.
class DailyWordPickup : public IPickup {
 public:
  COMPONENT(DailyWordPickup, LetterMesh)
  Ref<MeshRenderer> LetterMesh;

  void Created() override {
    IPickup::Created();
    alphabet_ = &AuthoredTable<Alphabet>("words/Alphabet");
    DailyWordsData::Instance().OnLetterChanged.Add(this, &DailyWordPickup::ShowLetter);
  }

  void OnActivate() override {
    IPickup::OnActivate();
    ShowLetter();
  }

  void NotifyPickup(PickupParticles* particles) override {
    DailyWordsData& words = DailyWordsData::Instance();
    if (!canPickup() || !words.IsLetterMissing()) return;
    IPickup::NotifyPickup(particles);
    GameStats::Instance().AddScoreForPickup(PropType::letters);
    if (particles) particles->PickedupPowerUp();
    words.PickedupLetter(words.GetNewDailyLetter());
  }

 private:
  void ShowLetter() {
    if (!canPickup()) return;
    const char letter = DailyWordsData::Instance().GetNewDailyLetter();
    if (const auto index = static_cast<std::size_t>(letter - 'A'); index < alphabet_->Letters.size())
      LetterMesh->SetMesh(alphabet_->Letters[index].shared());  // avoids a copy of the asset's path
    SetVisible(letter != 0);
  }

  const Alphabet* alphabet_ = nullptr;
};
DEFINE(DailyWordPickup)

}  // namespace play
