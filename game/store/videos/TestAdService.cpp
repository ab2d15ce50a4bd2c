/*
 * Plays a clip in place of a video and reports how it went, as CurrentMood demands. A film that
 * runs to its end reports Rewarded and then Closed, one closed by its button reports only Closed,
 * and one that cannot be shown reports Failed.
 */
#include "game/store/videos/TestAdService.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

AdService& AdService::Current() {
    static TestAdService service;
    return service;
}

void TestAdService::ShowRewardedVideo(Reports reports) {
    const bool canShow = IsRewardedVideoAvailable() && CurrentMood != Mood::Fails && !_video;
    auto* video = canShow ? Instantiate<ClipPlayer>("UI/Store/TestVideo", UIManager::instance->OverlayRoot) : nullptr;
    if (!video) {
        // The report waits for the next frame, because callers are promised that none comes before
        // this method returns.
        NextFrameCall(UIManager::instance, [reports] { reports.Failed("The video cannot be shown"); });
        return;
    }

    _video = video;
    FarmCamera::Lock(video);
    const auto close = [video, reports] {
        video->GetNode()->Destroy();
        reports.Closed();
    };
    video->GetNode()->GetBelow<UIButton>()->OnClick.Add(video, close);
    // Without Play the film never reaches its end, so the button is the only way out and nothing
    // is paid.
    if (CurrentMood == Mood::Stalls)
        return;
    video->Play(video, "film", [reports, close] {
        reports.Rewarded();
        close();
    });
}

void TestAdService::SetPaused(bool isPaused) {
    if (_video)
        _video->SetSpeed(isPaused ? 0 : 1);
}

}  // namespace game
