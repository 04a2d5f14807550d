"""What restless players want, and what happens to them."""

# A wish lasts for a while. It is a list of buttons, as patterns of their names: the first that can be seen is tapped.
WISHES = {
    "anything": [],
    "Wharf Street": ["WharfStreet", "Map", "Close"],
    "a run": ["Fight", "Bucket", "PitchCard", "Dash", "Run", "WharfStreet", "Map", "Close"],
    "ideas": ["IdeaCard", "Upgrade", "Star", "Deck", "WharfStreet", "Map", "Close"],
    "research": ["Box", "Free", "Ad", "Gems", "Tank", "WharfStreet", "Map", "Close"],
    "to buy": ["Buy.*", "Restore", "Offer", "More", "Shop", "Close"],
    "offers": ["Offer.*", "Buy.*", "Bubble", "Investor.*", "Bank", "Close"],
    "ads": ["Ad", "Watch.*", "Boost", "Free", "Reward.*", "Get", "Claim", "Tips", "Body"],
    "Sweet Bay": ["Enter", "Go", "CandyShop", "Event.*", "Close"],
    "the claw machine": ["Grab", "Play", "ClawMachine", "Machine", "Enter", "Go", "CandyShop", "Event", "Close"],
    "to go home": ["CandyHome", "Leave", "Enough", "Back", "Close"],
    "another language": ["Deutsch", "English", "Language", "Settings", "Close"],
    "the other park": ["Take", "Keep", "Android", "LogIn.*", "Off", "Settings", "Close"],
    "rewards": ["Claim.*", "Collect.*", "Take", "Quest", "CandyQuest", "DailyRewards", "Calendar", "Stars", "Track.*"],
    "gifts": ["Collect.*", "Double", "Free", "Open", "Claim.*", "Take", "DailyRewards", "TravelBox", "Boxes", "Close"],
    "clothes": ["Outfits", "Salvage.*", "Wear", "Set.*", "Yes", "ItemCard.*"],
    "events": ["Event.*", "Challenge.*", "IceCream.*", "Serve", "Play", "Go", "Close"],
    "the next park": ["Travel.*", "Next.*", "NewPark.*", "Island.*", "Levels.*", "Map", "Close"],
}

# These lead to another scene. Who is hasty does something else on the way.
DOORS = {
    "WharfStreet", "Map", "Leave", "Go", "Enter", "CandyHome", "Deutsch", "English", "ClawMachine", "NextPark",
    "Take", "Run", "Fight", "Enough", "Travel", "Exit", "Play", "Back"
}
WAYS_TO = {"Meta": "Wharf Street", "Event": "Sweet Bay"}  # the wish that leads there
WAYS_BACK = {"Back", "CandyHome"}  # seldom taken, least by those who live there
PRICES = {"Buy", "Price"}

WAITS = [0, .05, .1, .2, .2, .5, .5, 1, 1, 2, 3, 8]  # seconds between two steps
MOMENTS_ON_THE_WAY = [0, .05, .1, .2, .3, .36, .4, .5, .7, 1, 1.5]  # in the midst of a change of scene

LINKS = ["https://x/Event-IceCreamSeason", "https://x/Event-ChallengeEvent"]
SIZES = ["1080 1920", "780 1688", "1170 2532 0 141 0 102", "1024 768", "1920 1080", "2560 1080"]
LANGUAGES = ["en", "de"]
STORE = ["ready", "ready", "ready", "late 3", "late 20", "defer", "fail", "silent"]
SERVICES = ["ads", "ads", "cloud", "network", "remote"]
STATES = ["ready", "ready", "fail", "late 3", "late 20", "silent", "empty"]

# Actions of the developer menu that bring what a player waits hours for.
GIFTS = [
    "AddMoney", "ResetMoney", "AddGem", "AddTicket 5", "ResetTickets", "AddSmallChest", "AddBigChest", "AddBox 1",
    "AddEveryPiece", "AddIdea", "AddBook 20", "AddInvestCoins 1000", "AddIceCream 50", "BuyAllUpgrades",
    "SetStationLevelBeforeUp", "ResetAllUpgrades", "AddIncomeOffer", "EnableDailyOffer", "ActivateStarterPack",
    "TicketOffer 1", "SetStandard", "SetInactive", "SetPremium", "SkipReload", "EndActive", "AddHighPriorityEvent",
    "RenewMachineBalance", "ClearQuestProgress", "SetEventBeforeCompletion",
    *("To" + state + event for state in ("Active", "Inactive", "StartingSoon") for event in ("", "1", "2")),
]
# Lessons would light buttons that only come once the slide is built.
NOT_FOR_NEW_PARKS = {"SetStationLevelBeforeUp", "SetEventBeforeCompletion", "AddIdea"}
