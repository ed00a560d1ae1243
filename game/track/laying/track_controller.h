#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/track/laying/city.h"
#include "game/track/laying/track_piece.h"
#include "game/track/laying/track_piece_controller.h"

namespace play {

class Light;
class Renderer;
class Track;

/// Lays the street ahead of the runner, and removes it behind the runner. It also changes from one part of a city to
/// the next, and through portals to other cities, and converts positions on the track to positions in the world.
class TrackController : public Component {
 public:
  COMPONENT(TrackController)
  static TrackController* Instance();

  // ---- a run
  void Restart();                         // begins a run in the start city
  void ResetALLtrack();                   // moves the pieces of all cities out of sight
  void DeactivateTrackPieces();           // removes all pieces from the track
  void LayTrackPieces(float characterZ);  // called every frame
  void LayTransitionPieces(float characterZ);
  float LayJetpackPieces(float characterZ, float flyLength);  // lays up to the landing, and returns the distance to it
  void LayTransitionEndPeice();
  void LayTrackPiece(TrackPiece& piece);  // at the end of the track
  void CleanupTrackPieces(float characterZ);
  void LayEmptyPieces(float characterZ, float removeDistance);  // clears the obstacles up to this distance ahead
  void ChangeBackgroundMusic(float characterZ);                 // called every frame; starts the music of each new part
  std::vector<Ref<TrackPiece>> activeTrackPieces;               // the pieces on the track, in order

  /// Removes whatever comes between the camera and a runner who has crashed.
  void ClearView(const glm::vec3& camera, const glm::vec3& runner);

  bool isTrackHidden = false;  // by a portal's flash: pieces are then laid completely in one frame

  std::vector<Ref<TrackPiece>> wantedPieces;  // for stories: laid instead of random pieces, each once it is free

  // ---- the tutorial
  bool IsRunningOnTutorialTrack = false;
  float GetLastCheckPoint(float characterZ) const;
  std::optional<TrackCheckPoint> GetNextCheckPoint(float characterZ) const;

  // ---- positions on the track
  float GetTrackX(int lane) const;                // the `x` of a lane, for GetPosition
  glm::vec3 GetPosition(float x, float z) const;  // in the world
  int NumberOfTracks() const;
  void SetCharacterPosition(float trackPieceZ);  // puts the runner at the exit of a portal

  // ---- what may be picked up or offered
  bool AllowFlypack() const;            // a jetpack may be placed where the track ends now
  bool AllowFlypack1() const;           // the runner may take off with a jetpack now
  bool AllowFlypack2() const;           // the runner may get super shoes now
  bool AllowHeadStart() const;          // no piece on the track has a portal or leads to another part
  bool Has(TrackPieceType type) const;  // whether this part of the city has such pieces
  float lastFlypackSpawnZ = 0;          // where the last jetpack was placed
  static constexpr std::array<float, 5> chestZ{3500, 11000, 25000, 48000, 110000};
  int nextChestIndex = 0;  // the chest that is laid next

  // ---- cities (cities.cpp). These functions return null if they find nothing.
  void AddTrack(const std::string& city, Track& track);
  void RemoveTrack(const std::string& city, const Track& track);
  bool HasTrack(const std::string& city) const { return trackDict_.contains(city); }
  const Light* GetCurrentLight() const;
  City* GetCurrentCity() const;  // the city where the runner is
  SubScene* GetCurrentSubScene() const;
  City* GetCity(int order) const;                    // only if its scene is loaded
  City* GetCacheCity(int order) const;               // even if its scene has been unloaded
  int CurrentTaskSetChange(int level) const;         // the number of the city that opens at exactly this level, or -1
  City* GetCityWithLockedTaskSet(int level) const;   // the city that opens at exactly this level
  City* NextTaskSetWithUnlockCity(int level) const;  // the next to open; if all are open, the last
  City* LastTaskSetWithUnlockCity(int level) const;  // the city that opened last

  void EnterStartCity();     // sets the light and sky of the loaded world's first city, for the menu
  void ReturnToStartCity();  // does the same after a run
  float ChangeToNextCity();  // through the portal that the runner took; returns where the new city begins
  float ChangeCity(Track& track);
  void SetSkyBg(float rate);   // the sky of the current city; 0: dark, 1: bright
  int nextTrackOrder = 0;      // the city to which the runner's last portal leads
  int forceNextCityOrder = 0;  // portals lead only to this city; 0: to any city
  int taskSet = 0;             // the player's level at the start of the run

  void Created() override;
  void Step() override;

 private:
  enum class Laying { Normal, Jetpack, Transition };
  void LayTracksUpTo(float characterZ, float trackAheadDistance, Laying laying);
  TrackPiece* ChoosePiece(Laying laying, int& index);
  void LayOneOf(TrackPieceType type);
  TrackPiece* PickNormalPiece();
  PieceConstraints NextPieceConstraints() const;
  bool IsChestDue() const;
  TrackPiece* PickUnusedPiece();
  TrackPiece* FarthestBehind(const std::vector<Ref<TrackPiece>>& among) const;
  TrackPiece* NextOf(TrackPieceType type, int index, std::string_view mode);
  bool IsLaid(const TrackPiece& piece) const;
  void RemovePiece(TrackPiece& piece);
  Routine LayTrackPieceAsync(Ref<TrackPiece> laid);
  void PlacePiece(TrackPiece& piece);
  void ChangeSubscene(int previous);
  bool IsChestWithin(float distance) const;  // whether the next chest is at most this far beyond the end of the track
  bool IsChestNear() const;

  // piece_content.cpp
  Routine PerformRecursiveRandomizer(Ref<TrackPiece> piece);
  static void ChooseContent(TrackPiece& piece);

  // cities.cpp
  void SetStartCity();
  Track* TrackOf(int order) const;  // of the city with this number
  Track* TrackNamed(const std::string& city) const;
  Track* StartTrack() const;
  void Enter(Track& track);
  void RescheduleChests();
  void BlendSky();
  void BlendLight(float progress);

  OrderedMap<std::string, Asset<City>> cache_cityDict_;  // all cities that have ever been loaded
  OrderedMap<std::string, Ref<Track>> trackDict_;
  Ref<Track> currentTrack_;
  TrackPieceController pieceController_{*this};
  float characterZ_ = 0;                                       // where the runner was when track was last laid
  float trackPieceZ_ = 0;                                      // the end of the track
  float lastCityZ_ = 0, lastSubsceneZ_ = 0, lastPortalZ_ = 0;  // where they begin; for a portal, where its piece ends
  bool hasLaidTutorial_ = false;                               // in this run
  bool willChangeMainMusic_ = false;
  std::vector<Ref<TrackPiece>> forDeactivation_;

  bool isSkyBrightening_ = false;  // on the way out of the mine
  float brighteningStartZ_ = 0;
  Ref<Renderer> exitLight_;  // `changeCity` of the city that the runner has left
  Ref<Light> mineLight_;     // the sunlight of the mine that the runner is leaving
  Ref<Light> blendedLight_;  // while the sky brightens: between `mineLight_` and the light of the next city
};

}  // namespace play
