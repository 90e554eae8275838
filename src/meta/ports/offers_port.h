#pragma once

namespace meta {

// What the room asks of offers and of the win streak, which stand above it. As long as there are none, none is on.
class OffersPort {
public:
    static OffersPort& Current() { return current ? *current : nobody; }

    virtual void CheckOffers() {}
    virtual bool IsOfferShown() const { return false; }  // the button of the present one
    virtual bool IsHeloweenPacksOfferAvailable() const { return false; }
    virtual bool IsCharacterOfferAvailable() const { return false; }
    virtual bool IsMatch3BoostersOfferValid() const { return false; }
    virtual void SetBoostersOfferViewed() {}
    virtual bool IsWinstreakActive() const { return false; }
    virtual void CheckWinStreak(bool /*isStart*/) {}
    virtual void ApplyWinStreakReward() {}

    OffersPort(const OffersPort&) = delete;
    OffersPort& operator=(const OffersPort&) = delete;

protected:
    OffersPort() = default;
    virtual ~OffersPort() {
        if (current == this) current = nullptr;
    }
    void Connect() { current = this; }

private:
    static OffersPort nobody;
    static inline OffersPort* current = nullptr;
};

inline OffersPort OffersPort::nobody;

}  // namespace meta
