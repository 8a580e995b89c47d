/*
 * Maps the short names that the app uses for its icons to glyph components from
 * lucide-react-native, and derives from that one object both a type of the names and a runtime
 * list of them. A new icon therefore needs an import and an entry here, and the type and the list
 * follow by themselves. The keys don't have to match lucide's own names: `reload` is RotateCw,
 * `bank` is Landmark, `plinko` is CircleDot. Two glyphs stand under two names: Bookmark as
 * `bookmark` and `bookmarkOn`, TrendingUp as `markets` and `trendingUp`. Changing one of such a
 * pair leaves the other as it is.
 */
import ArrowDownRight from 'lucide-react-native/icons/arrow-down-right';
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import Award from 'lucide-react-native/icons/award';
import Ban from 'lucide-react-native/icons/ban';
import Bell from 'lucide-react-native/icons/bell';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Briefcase from 'lucide-react-native/icons/briefcase';
import Calendar from 'lucide-react-native/icons/calendar';
import ChartColumnIncreasing from 'lucide-react-native/icons/chart-column-increasing';
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import CircleDot from 'lucide-react-native/icons/circle-dot';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import Clock from 'lucide-react-native/icons/clock';
import CloudSun from 'lucide-react-native/icons/cloud-sun';
import Coins from 'lucide-react-native/icons/coins';
import Contrast from 'lucide-react-native/icons/contrast';
import Copy from 'lucide-react-native/icons/copy';
import Dices from 'lucide-react-native/icons/dices';
import Download from 'lucide-react-native/icons/download';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Flame from 'lucide-react-native/icons/flame';
import Funnel from 'lucide-react-native/icons/funnel';
import Gift from 'lucide-react-native/icons/gift';
import HandCoins from 'lucide-react-native/icons/hand-coins';
import Handshake from 'lucide-react-native/icons/handshake';
import Headphones from 'lucide-react-native/icons/headphones';
import History from 'lucide-react-native/icons/history';
import House from 'lucide-react-native/icons/house';
import Info from 'lucide-react-native/icons/info';
import Landmark from 'lucide-react-native/icons/landmark';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import LockOpen from 'lucide-react-native/icons/lock-open';
import Mail from 'lucide-react-native/icons/mail';
import MapPin from 'lucide-react-native/icons/map-pin';
import Megaphone from 'lucide-react-native/icons/megaphone';
import Menu from 'lucide-react-native/icons/menu';
import Minus from 'lucide-react-native/icons/minus';
import Moon from 'lucide-react-native/icons/moon';
import Pencil from 'lucide-react-native/icons/pencil';
import Percent from 'lucide-react-native/icons/percent';
import Plus from 'lucide-react-native/icons/plus';
import QrCode from 'lucide-react-native/icons/qr-code';
import Rocket from 'lucide-react-native/icons/rocket';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Search from 'lucide-react-native/icons/search';
import Send from 'lucide-react-native/icons/send';
import Settings from 'lucide-react-native/icons/settings';
import Share2 from 'lucide-react-native/icons/share-2';
import Shield from 'lucide-react-native/icons/shield';
import Shirt from 'lucide-react-native/icons/shirt';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Spade from 'lucide-react-native/icons/spade';
import Star from 'lucide-react-native/icons/star';
import Sun from 'lucide-react-native/icons/sun';
import Target from 'lucide-react-native/icons/target';
import TrendingDown from 'lucide-react-native/icons/trending-down';
import TrendingUp from 'lucide-react-native/icons/trending-up';
import Trophy from 'lucide-react-native/icons/trophy';
import Tv from 'lucide-react-native/icons/tv';
import User from 'lucide-react-native/icons/user';
import UserCheck from 'lucide-react-native/icons/user-check';
import Users from 'lucide-react-native/icons/users';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import Wallet from 'lucide-react-native/icons/wallet';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import X from 'lucide-react-native/icons/x';
import Zap from 'lucide-react-native/icons/zap';

/** The app's icons, by the names that components use. Each glyph is imported alone: the whole set weighs megabytes. */
export const iconGlyphs = {
  home: House,
  markets: TrendingUp,
  portfolio: Briefcase,
  wallet: Wallet,
  profile: User,
  phone: Smartphone,
  bell: Bell,
  search: Search,
  close: X,
  chevLeft: ChevronLeft,
  reload: RotateCw,
  chevRight: ChevronRight,
  chevDown: ChevronDown,
  chevUp: ChevronUp,
  plus: Plus,
  minus: Minus,
  share: Share2,
  bookmark: Bookmark,
  bookmarkOn: Bookmark,
  info: Info,
  check: Check,
  calendar: Calendar,
  flame: Flame,
  clock: Clock,
  history: History,
  qr: QrCode,
  settings: Settings,
  shield: Shield,
  edit: Pencil,
  arrowDownRt: ArrowDownRight,
  arrowUpRt: ArrowUpRight,
  arrowRight: ArrowRight,
  moreHoriz: Ellipsis,
  menu: Menu,
  sun: Sun,
  moon: Moon,
  contrast: Contrast,
  users: Users,
  volumeOn: Volume2,
  volumeOff: VolumeX,
  trendingDown: TrendingDown,
  award: Award,
  ban: Ban,
  lockOpen: LockOpen,
  lock: Lock,
  sliders: SlidersHorizontal,
  swap: ArrowLeftRight,
  tv: Tv,
  eye: Eye,
  eyeOff: EyeOff,
  trophy: Trophy,
  headphones: Headphones,
  bank: Landmark,
  star: Star,
  chartBars: ChartColumnIncreasing,
  dice: Dices,
  coins: Coins,
  spade: Spade,
  handCoins: HandCoins,
  gift: Gift,
  target: Target,
  plinko: CircleDot,
  mail: Mail,
  send: Send,
  cloudSun: CloudSun,
  mapPin: MapPin,
  rocket: Rocket,
  trendingUp: TrendingUp,
  filter: Funnel,
  copy: Copy,
  shirt: Shirt,
  zap: Zap,
  download: Download,
  megaphone: Megaphone,
  wifiOff: WifiOff,
  helpCircle: CircleQuestionMark,
  link: Link,
  arrowUp: ArrowUp,
  percent: Percent,
  userCheck: UserCheck,
  handshake: Handshake,
};

/**
 * The union of the keys above, such as 'home' | 'markets' | 'portfolio'. It works because
 * `iconGlyphs` carries no type annotation: typed as a Record with string keys, the object would
 * turn this into plain `string`, and a misspelt name would pass unnoticed. What counts is the key,
 * not lucide's name, so 'chevLeft' is accepted and 'ChevronLeft' is a compile error. Removing or
 * renaming a key makes the compiler point at the typed places that still use it, but not at names
 * that arrive as unchecked strings and are cast.
 */
export type IconName = keyof typeof iconGlyphs;
/**
 * The same names at run time, where the type no longer exists. `Object.keys` is typed as
 * `string[]`, so the cast is needed; it holds because the literal above has no keys that the type
 * doesn't know. The order is that of the literal, from 'home' to 'handshake', since none of the
 * keys looks like a number. Names that share a glyph are both listed, so Bookmark turns up twice
 * for whoever draws the list. It is built once, when the module loads, and shared by its
 * importers: sort or change a copy, not the array itself.
 */
export const iconNames = Object.keys(iconGlyphs) as IconName[];
